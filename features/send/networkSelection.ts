import { useShallow } from 'zustand/react/shallow';
import { getNetworkSelectionSections } from '@/config/networkConfigs';
import type { AppState } from '@/wallet/store/appState';
import { useAppStore } from '@/wallet/store/appStore';

/** What the user's preferences say about networks, at this moment. */
export function getNetworkSelectionPrefs() {
  return selectPrefs(useAppStore.getState());
}

/** The networks that the user can choose from, following the preferences. */
export function useNetworkSelectionSections() {
  return getNetworkSelectionSections(useAppStore(useShallow(selectPrefs)));
}

function selectPrefs(state: AppState) {
  return {
    selectedNetwork: state.selectedNetwork,
    developerMode: state.developerMode,
    showTestNetworks: state.showTestNetworks,
    enabledMainNetworks: state.enabledMainNetworks,
    enabledTestNetworks: state.enabledTestNetworks,
  };
}
