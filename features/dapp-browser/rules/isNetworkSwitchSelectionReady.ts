import type { Network } from '@/config/network';

interface NetworkSwitchSelection {
  activeAddress: string;
  activeNetwork?: Network | null;
  /** What the page asked for. */
  pendingNetwork?: Network | null;
  /** Where the user is in the wallet sheet; null once it is closed. */
  selectionStep: string | null;
  /** The account that the user picked there. */
  selected?: { address: string; network: Network } | null;
}

/** Whether the whole app has arrived at the account that the user picked for a page's switch. */
export function isNetworkSwitchSelectionReady(selection: NetworkSwitchSelection): boolean {
  const { activeAddress, activeNetwork, pendingNetwork, selectionStep, selected } = selection;
  return (
    selectionStep === null &&
    Boolean(pendingNetwork && selected) &&
    pendingNetwork === activeNetwork &&
    pendingNetwork === selected?.network &&
    activeAddress === selected?.address
  );
}
