/*
 * Gives start-up code narrow access to the app store and the wallet cache store. Hooks made by
 * appHook subscribe a component to one value, while the get and set functions go through getState
 * and also work outside React. Nothing is held here, so both ways see the same state.
 */
import { getFontSizeScale } from '@/config/preferences';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { AssetTokenRow, TokenRow } from '@/wallet/db/schema';
import type { AppState } from './appState';
import { useAppStore } from './appStore';

/** What start-up and the app's frame read and set, one name for each value. */

function appHook<Name extends keyof AppState>(name: Name) {
  return function useAppValue(): AppState[Name] {
    // Selecting a single field means that a change to another field does not make the component
    // render again. Actions keep their identity, so the setter hooks cause no renders.
    return useAppStore((state) => state[name]);
  };
}

export const useBootstrapHasHydrated = appHook('hasHydrated');
export const useSetBootstrapHasHydrated = appHook('setHasHydrated');
export const useBootstrapIsInitWallet = appHook('isInitWallet');
export const useSetBootstrapIsInitWallet = appHook('setIsInitWallet');
export const useBootstrapLanguage = appHook('language');
export const useBootstrapColorMode = appHook('colorMode');
export const useSetBootstrapColorMode = appHook('setColorMode');
export const useBootstrapColorThemeId = appHook('colorThemeId');
export const useBootstrapFontWeightPreference = appHook('fontWeightPreference');
export const useBootstrapSelectedNetwork = appHook('selectedNetwork');
export const useSetBootstrapSelectedNetwork = appHook('setSelectedNetwork');
export const useBootstrapEnabledTestNetworks = appHook('enabledTestNetworks');
export const useBootstrapHasPendingV1Migration = appHook('hasPendingV1Migration');
export const useSetBootstrapHasPendingV1Migration = appHook('setHasPendingV1Migration');
export const useBootstrapVersionInfo = appHook('versionInfo');
export const useSetBootstrapDismissedUpdateVersion = appHook('setDismissedUpdateVersion');

export function useBootstrapFontScale(): number {
  // The scale is worked out in the selector, so the component renders again when the number
  // changes.
  return useAppStore((state) => getFontSizeScale(state.fontSizePreference));
}

export function getBootstrapEnabledTestNetworks() {
  return useAppStore.getState().enabledTestNetworks;
}

export function getBootstrapAiTradingBetaEnabled(): boolean {
  return useAppStore.getState().aiTradingBetaEnabled;
}

/**
 * The action behind this stores false whatever is passed, so true does not switch the flag on.
 */
export function setBootstrapAiTradingBetaEnabled(enabled: boolean): void {
  useAppStore.getState().setAiTradingBetaEnabled(enabled);
}

/**
 * A snapshot that does not follow later changes. It is a new object on every call, so comparing
 * two results by reference tells nothing.
 */
export function getBootstrapRuntimeShellState() {
  const state = useAppStore.getState();
  return {
    hasHydrated: state.hasHydrated,
    isInitWallet: state.isInitWallet,
    language: state.language,
    colorMode: state.colorMode,
    colorThemeId: state.colorThemeId,
    fontSizePreference: state.fontSizePreference,
    fontWeightPreference: state.fontWeightPreference,
    selectedNetwork: state.selectedNetwork,
    enabledTestNetworks: state.enabledTestNetworks,
    hasPendingV1Migration: state.hasPendingV1Migration,
    versionInfo: state.versionInfo,
  };
}

/**
 * Tokens go to the wallet cache store, so this leaves the preferences record untouched.
 */
export function setBootstrapTokens(tokens: TokenRow[]): void {
  useWalletCacheStore.getState().setTokens(tokens);
}

export function setBootstrapAssetTokens(assetTokens: AssetTokenRow[]): void {
  useWalletCacheStore.getState().setAssetTokens(assetTokens);
}
