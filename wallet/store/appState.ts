import type { FiatCurrency, Network } from '@/config/network';
import type {
  AppLanguage,
  ColorMode,
  ColorThemeId,
  FontSizePreference,
  FontWeightPreference,
} from '@/config/preferences';
import type { UpdateInfo } from './updateInfo';

/** What outlives the process. */
export interface KeptAppFields {
  /** A wallet has been created or imported. */
  isInitWallet: boolean;
  language?: AppLanguage;
  colorMode: ColorMode;
  colorThemeId: ColorThemeId;
  fontSizePreference: FontSizePreference;
  fontWeightPreference: FontWeightPreference;
  /** Rising prices are green and falling ones red; false for the reverse. */
  isCommonUpDownColorMode: boolean;
  fiatCurrency: FiatCurrency;
  selectedWalletId?: string;
  selectedAccountId?: string;
  selectedNetwork?: Network;
  hideBalance: boolean;
  needUpdate: boolean;
  versionInfo: UpdateInfo | null;
  dismissedUpdateVersion: string | null;
  showTestNetworks: boolean;
  developerMode: boolean;
  /** Always false in this build. */
  aiTradingBetaEnabled: boolean;
  /** In the order in which they were switched on. */
  enabledMainNetworks: Network[];
  enabledTestNetworks: Network[];
  activityBaseUrlOverride?: string;
  goldActivityBaseUrlOverride?: string;
  /** Page addresses by tab code. */
  bottomTabUrlOverrides: Readonly<Record<string, string>>;
}

export interface AppFields extends KeptAppFields {
  /** The stored fields have been read. */
  hasHydrated: boolean;
  /** Bearer token of the older app client. */
  apiAuthToken?: string;
  hasPendingV1Migration: boolean;
}

export interface AppActions {
  setHasHydrated: (hasHydrated: boolean) => void;
  setIsInitWallet: (isInitWallet: boolean) => void;
  setLanguage: (language?: AppLanguage) => void;
  setColorMode: (colorMode: ColorMode) => void;
  setColorThemeId: (id: unknown) => void;
  setFontSizePreference: (preference: unknown) => void;
  setFontWeightPreference: (preference: unknown) => void;
  setIsCommonUpDownColorMode: (isCommon: boolean) => void;
  setFiatCurrency: (currency: FiatCurrency) => void;
  setSelectedWalletId: (walletId?: string) => void;
  /** A network that is switched off in this build selects the default one. */
  setSelectedNetwork: (network?: Network) => void;
  /** Selects all three, or nothing when the network is switched off in this build. */
  setSelectedAccount: (walletId: string, accountId: string, network: Network) => void;
  clearSelectedWallet: () => void;
  setApiAuthToken: (token?: string) => void;
  setHideBalance: (hideBalance: boolean) => void;
  clear: () => void;
  setNeedUpdate: (needUpdate: boolean) => void;
  setVersionInfo: (info: UpdateInfo | null) => void;
  setDismissedUpdateVersion: (version: string | null) => void;
  setShowTestNetworks: (show: boolean) => void;
  setDeveloperMode: (developerMode: boolean) => void;
  setAiTradingBetaEnabled: (enabled: boolean) => void;
  exitDeveloperMode: () => void;
  toggleMainNetwork: (network: Network) => void;
  toggleTestNetwork: (network: Network) => void;
  setActivityBaseUrlOverride: (url?: string) => void;
  setGoldActivityBaseUrlOverride: (url?: string) => void;
  /** A blank address removes the override. */
  setBottomTabUrlOverride: (tabCode: string, url?: string) => void;
  setHasPendingV1Migration: (pending: boolean) => void;
}

export type AppState = AppFields & AppActions;
