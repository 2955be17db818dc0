/*
 * Joins the initial fields and the actions into one persisted store that the whole app shares.
 * Creating it reads the record at once, so importing this module already loads the preferences.
 * Stored values pass through restoreAppFields before they reach the state, and later changes to a
 * kept field are written back under the same key.
 */
import { createAppActions } from './appActions';
import type { AppState, KeptAppFields } from './appState';
import { createPersistedStore } from './createPersistedStore';
import { createInitialAppFields } from './initialAppFields';
import { APP_STORE_VERSION, restoreAppFields } from './restoreAppFields';

/**
 * Existing records are found by this name. Under another one load would find nothing and start
 * from the defaults.
 */
export const APP_STORE_PERSIST_KEY = 'app-storage';

/** Lists every kept field, or it does not compile. */
const KEPT_FIELDS: Record<keyof KeptAppFields, true> = {
  isInitWallet: true,
  language: true,
  colorMode: true,
  colorThemeId: true,
  fontSizePreference: true,
  fontWeightPreference: true,
  isCommonUpDownColorMode: true,
  fiatCurrency: true,
  selectedWalletId: true,
  selectedAccountId: true,
  selectedNetwork: true,
  hideBalance: true,
  needUpdate: true,
  versionInfo: true,
  dismissedUpdateVersion: true,
  showTestNetworks: true,
  developerMode: true,
  aiTradingBetaEnabled: true,
  enabledMainNetworks: true,
  activityBaseUrlOverride: true,
  goldActivityBaseUrlOverride: true,
  bottomTabUrlOverrides: true,
  enabledTestNetworks: true,
};

/** The user's preferences and the current selection. */
export const useAppStore = createPersistedStore<AppState>(
  {
    key: APP_STORE_PERSIST_KEY,
    version: APP_STORE_VERSION,
    kept: Object.keys(KEPT_FIELDS) as (keyof KeptAppFields)[],
    restore: restoreAppFields,
  },
  (set) => ({ ...createInitialAppFields(), ...createAppActions(set) }),
);
