import {
  useBootstrapColorMode,
  useBootstrapColorThemeId,
  useBootstrapFontScale,
  useBootstrapFontWeightPreference,
  useBootstrapHasHydrated,
} from '@/wallet/store/bootstrap';

/** What the root draws by. */
export function useRootLayoutState() {
  return {
    hasHydrated: useBootstrapHasHydrated(),
    colorMode: useBootstrapColorMode(),
    colorThemeId: useBootstrapColorThemeId(),
    fontScale: useBootstrapFontScale(),
    fontWeightPreference: useBootstrapFontWeightPreference(),
  };
}
