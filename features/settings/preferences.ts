/*
 * Makes hooks that each tie a component to one field of the app store, so that the settings pages
 * read and change preferences without touching the store's shape. Values and actions come from the
 * same factory: a hook for an action hands back the store's own entry for it, and the component
 * calls that later. Nothing is kept here; the store owns the state.
 */
import type { AppState } from '@/wallet/store/appState';
import { useAppStore } from '@/wallet/store/appStore';

/** What the settings pages show and change, one name for each value. */

function preferenceHook<Name extends keyof AppState>(name: Name) {
  // `Name` is inferred from the literal that is passed in, so the hook has the exact type of that
  // one field, and a key that AppState lacks doesn't compile.
  return function usePreference(): AppState[Name] {
    return useAppStore((state) => state[name]);
  };
}

/**
 * The factory runs once for each export while the module loads. The store is read only when a
 * component calls the resulting hook.
 */
export const useSetSettingsLanguage = preferenceHook('setLanguage');
export const useSettingsColorMode = preferenceHook('colorMode');
export const useSetSettingsColorMode = preferenceHook('setColorMode');
export const useSettingsFontSizePreference = preferenceHook('fontSizePreference');
export const useSetSettingsFontSizePreference = preferenceHook('setFontSizePreference');
export const useSettingsFontWeightPreference = preferenceHook('fontWeightPreference');
export const useSetSettingsFontWeightPreference = preferenceHook('setFontWeightPreference');
export const useSettingsUpDownColorMode = preferenceHook('isCommonUpDownColorMode');
export const useSetSettingsUpDownColorMode = preferenceHook('setIsCommonUpDownColorMode');
export const useSettingsFiatCurrency = preferenceHook('fiatCurrency');
export const useSetSettingsFiatCurrency = preferenceHook('setFiatCurrency');
export const useSettingsHideBalance = preferenceHook('hideBalance');
export const useSetSettingsHideBalance = preferenceHook('setHideBalance');
export const useSettingsSelectedWalletId = preferenceHook('selectedWalletId');

export const useShowTestNetworks = preferenceHook('showTestNetworks');
export const useSetShowTestNetworks = preferenceHook('setShowTestNetworks');
export const useEnabledMainNetworks = preferenceHook('enabledMainNetworks');
export const useToggleMainNetwork = preferenceHook('toggleMainNetwork');
export const useEnabledTestNetworks = preferenceHook('enabledTestNetworks');
export const useToggleTestNetwork = preferenceHook('toggleTestNetwork');

export const useDeveloperMode = preferenceHook('developerMode');
export const useSetDeveloperMode = preferenceHook('setDeveloperMode');
export const useExitDeveloperMode = preferenceHook('exitDeveloperMode');
export const useBottomTabUrlOverrides = preferenceHook('bottomTabUrlOverrides');
export const useSetBottomTabUrlOverride = preferenceHook('setBottomTabUrlOverride');

export const useSettingsNeedUpdate = preferenceHook('needUpdate');
export const useSettingsVersionInfo = preferenceHook('versionInfo');
