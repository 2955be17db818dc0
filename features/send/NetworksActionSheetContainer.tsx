/*
 * Feeds the network sheet from the app store and writes the choice straight back to it, so every
 * reader of `selectedNetwork` follows. Main networks come before test networks, and opening and
 * closing are left to the caller.
 */
import { NetworksActionSheet } from '@/ui/sheets/NetworksActionSheet';
import { useAppStore } from '@/wallet/store/appStore';
import { useNetworkSelectionSections } from './networkSelection';

interface NetworksActionSheetContainerProps {
  isOpen: boolean;
  onClose: () => void;
}

/** Switches the network that the whole app works with, without leaving the screen below. */
export function NetworksActionSheetContainer({
  isOpen,
  onClose,
}: NetworksActionSheetContainerProps) {
  const { mainNets, testNets } = useNetworkSelectionSections();
  const selectedNetwork = useAppStore((state) => state.selectedNetwork);
  const setSelectedNetwork = useAppStore((state) => state.setSelectedNetwork);
  return (
    <NetworksActionSheet
      isOpen={isOpen}
      onClose={onClose}
      networks={[...mainNets, ...testNets]}
      selectedNetwork={selectedNetwork}
      onSelectNetwork={setSelectedNetwork}
    />
  );
}
