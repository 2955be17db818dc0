import type { ComponentProps } from 'react';
import type { Network } from '@/config/network';
import { NetworkSelectActionSheet } from '@/ui/sheets/NetworkSelectActionSheet';
import { useNetworkSelectionSections } from './networkSelection';

interface NetworkSelectActionSheetContainerProps
  extends Omit<ComponentProps<typeof NetworkSelectActionSheet>, 'networks'> {
  /** Leaves out the networks that it refuses. */
  networkFilter?: (network: Network) => boolean;
}

/** Lets the user pick among the networks of the app's preferences; the caller acts on the choice. */
export function NetworkSelectActionSheetContainer({
  networkFilter = () => true,
  ...sheet
}: NetworkSelectActionSheetContainerProps) {
  const { mainNets, testNets } = useNetworkSelectionSections();
  const networks = [...mainNets, ...testNets].filter(({ network }) => networkFilter(network));
  return <NetworkSelectActionSheet {...sheet} networks={networks} />;
}
