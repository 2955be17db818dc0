/*
 * Builds the app store's actions as closures over zustand's `set`, which merges each patch into
 * the current state. Plain setters pass their value on as given, while theme and font choices are
 * normalized first and network choices are checked with isNetworkEnabled. The store watches its
 * kept fields and writes them after a change, so the actions need no storage call; the language is
 * the exception, because it also has a record of its own.
 */
import type { StoreApi } from 'zustand';
import type { Network } from '@/config/network';
import {
  getDefaultEnabledNetwork,
  getNetworkManagementMainnets,
  isNetworkEnabled,
} from '@/config/networkConfigs';
import {
  getSystemLanguage,
  normalizeFontSizePreference,
  normalizeFontWeightPreference,
  resolveColorThemeId,
} from '@/config/preferences';
import type { AppActions, AppState } from './appState';
import { createDefaultNetworkFields, DEFAULT_APPEARANCE } from './initialAppFields';
import { persistKembryLanguage } from './languagePreference';

export function createAppActions(set: StoreApi<AppState>['setState']): AppActions {
  return {
    setHasHydrated: (hasHydrated) => set({ hasHydrated }),
    setIsInitWallet: (isInitWallet) => set({ isInitWallet }),
    // The record gets the argument as given, so undefined removes it, while the state takes the
    // system language instead. A failed write is caught in persistKembryLanguage, so the state
    // changes even then.
    setLanguage: (language) => {
      persistKembryLanguage(language);
      set({ language: language ?? getSystemLanguage() });
    },
    setColorMode: (colorMode) => set({ colorMode }),
    setColorThemeId: (id) => set({ colorThemeId: resolveColorThemeId(id) }),
    setFontSizePreference: (preference) =>
      set({ fontSizePreference: normalizeFontSizePreference(preference) }),
    setFontWeightPreference: (preference) =>
      set({ fontWeightPreference: normalizeFontWeightPreference(preference) }),
    setIsCommonUpDownColorMode: (isCommonUpDownColorMode) => set({ isCommonUpDownColorMode }),
    setFiatCurrency: (fiatCurrency) => set({ fiatCurrency }),
    setSelectedWalletId: (selectedWalletId) => set({ selectedWalletId }),
    // No network passes through unchecked and clears the choice.
    setSelectedNetwork: (network) =>
      set({
        selectedNetwork:
          !network || isNetworkEnabled(network) ? network : getDefaultEnabledNetwork(),
      }),
    setSelectedAccount: (selectedWalletId, selectedAccountId, selectedNetwork) => {
      if (!isNetworkEnabled(selectedNetwork)) return;
      // The updater form reads the latest list. With ['BSC'] switched on, an account on PI gives
      // ['BSC', 'PI']; a network already listed, or not among the management mainnets, keeps the
      // same array.
      set(({ enabledMainNetworks }) => ({
        selectedWalletId,
        selectedAccountId,
        selectedNetwork,
        enabledMainNetworks:
          getNetworkManagementMainnets().includes(selectedNetwork) &&
          !enabledMainNetworks.includes(selectedNetwork)
            ? [...enabledMainNetworks, selectedNetwork]
            : enabledMainNetworks,
      }));
    },
    clearSelectedWallet: () => set({ selectedWalletId: undefined, selectedAccountId: undefined }),
    setApiAuthToken: (apiAuthToken) => set({ apiAuthToken }),
    setHideBalance: (hideBalance) => set({ hideBalance }),
    clear: () =>
      set({
        ...DEFAULT_APPEARANCE,
        isInitWallet: false,
        language: undefined,
        selectedWalletId: undefined,
        selectedNetwork: getDefaultEnabledNetwork(),
        apiAuthToken: undefined,
      }),
    setNeedUpdate: (needUpdate) => set({ needUpdate }),
    setVersionInfo: (versionInfo) => set({ versionInfo }),
    setDismissedUpdateVersion: (dismissedUpdateVersion) => set({ dismissedUpdateVersion }),
    setShowTestNetworks: (showTestNetworks) => set({ showTestNetworks }),
    setDeveloperMode: (developerMode) => set({ developerMode }),
    // Takes no argument, so a caller that passes true still stores false.
    setAiTradingBetaEnabled: () => set({ aiTradingBetaEnabled: false }),
    // The default network fields include the selected network and showTestNetworks, so leaving
    // developer mode resets those along with both lists of enabled networks.
    exitDeveloperMode: () =>
      set({
        ...createDefaultNetworkFields(),
        developerMode: false,
        aiTradingBetaEnabled: false,
        activityBaseUrlOverride: undefined,
        goldActivityBaseUrlOverride: undefined,
        bottomTabUrlOverrides: {},
      }),
    toggleMainNetwork: (network) =>
      set((state) => ({ enabledMainNetworks: toggle(state.enabledMainNetworks, network) })),
    toggleTestNetwork: (network) =>
      set((state) => ({ enabledTestNetworks: toggle(state.enabledTestNetworks, network) })),
    setActivityBaseUrlOverride: (activityBaseUrlOverride) => set({ activityBaseUrlOverride }),
    setGoldActivityBaseUrlOverride: (goldActivityBaseUrlOverride) =>
      set({ goldActivityBaseUrlOverride }),
    setBottomTabUrlOverride: (tabCode, url) =>
      set((state) => {
        const { [tabCode]: _previous, ...others } = state.bottomTabUrlOverrides;
        const address = url?.trim();
        return { bottomTabUrlOverrides: address ? { ...others, [tabCode]: address } : others };
      }),
    setHasPendingV1Migration: (hasPendingV1Migration) => set({ hasPendingV1Migration }),
  };
}

/**
 * Adds at the end, which keeps the list in the order of switching on, and returns a new array
 * because the store finds changes by comparing references.
 */
function toggle(networks: Network[], network: Network): Network[] {
  // A network that is off in this build can be neither added nor removed. The same array comes
  // back, so nothing is written.
  if (!isNetworkEnabled(network)) return networks;
  return networks.includes(network)
    ? networks.filter((other) => other !== network)
    : [...networks, network];
}
