import type { Network } from '@/config/network';
import type { NetworkConfig } from '@/config/networkRecords';
import { NetworkSelectActionSheet } from './NetworkSelectActionSheet';

interface NetworksActionSheetProps {
  isOpen: boolean;
  networks: readonly NetworkConfig[];
  selectedNetwork?: Network;
  title?: string;
  onSelectNetwork: (network: Network) => void;
  onClose: () => void;
}

/** Picks one network and closes. */
export function NetworksActionSheet(props: NetworksActionSheetProps) {
  const { selectedNetwork, onSelectNetwork, ...sheet } = props;
  return (
    <NetworkSelectActionSheet
      {...sheet}
      defaultNetwork={selectedNetwork}
      onSelect={onSelectNetwork}
    />
  );
}
