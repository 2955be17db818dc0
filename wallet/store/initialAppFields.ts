/*
 * Supplies the values the app store starts from. They come in groups so that the actions can reset
 * appearance or networks alone, and load falls back to them for kept fields that the record does
 * not supply.
 */
import { FiatCurrency } from '@/config/network';
import {
  DEFAULT_ENABLED_MAIN_NETWORKS,
  getDefaultEnabledNetwork,
  getDefaultEnabledTestNetworks,
  shouldShowTestNetworksByDefault,
} from '@/config/networkConfigs';
import {
  DEFAULT_COLOR_THEME_ID,
  DEFAULT_FONT_SIZE_PREFERENCE,
  DEFAULT_FONT_WEIGHT_PREFERENCE,
  getSystemLanguage,
} from '@/config/preferences';
import type { AppFields } from './appState';

/**
 * Built anew on each call, with the main networks copied, so the state does not share its array
 * with the constant.
 */
export function createDefaultNetworkFields() {
  return {
    selectedNetwork: getDefaultEnabledNetwork(),
    enabledMainNetworks: [...DEFAULT_ENABLED_MAIN_NETWORKS],
    enabledTestNetworks: getDefaultEnabledTestNetworks(),
    showTestNetworks: shouldShowTestNetworksByDefault(),
  };
}

export const DEFAULT_APPEARANCE = {
  colorMode: 'dark',
  colorThemeId: DEFAULT_COLOR_THEME_ID,
  fontSizePreference: DEFAULT_FONT_SIZE_PREFERENCE,
  fontWeightPreference: DEFAULT_FONT_WEIGHT_PREFERENCE,
  isCommonUpDownColorMode: true,
  fiatCurrency: FiatCurrency.USD,
} as const;

/**
 * The optional fields left out here, such as the selected wallet and the address overrides, start
 * as undefined.
 */
export function createInitialAppFields(): AppFields {
  return {
    ...DEFAULT_APPEARANCE,
    ...createDefaultNetworkFields(),
    hasHydrated: false,
    isInitWallet: false,
    language: getSystemLanguage(),
    hideBalance: false,
    needUpdate: false,
    versionInfo: null,
    dismissedUpdateVersion: null,
    developerMode: false,
    aiTradingBetaEnabled: false,
    bottomTabUrlOverrides: {},
    hasPendingV1Migration: false,
  };
}
