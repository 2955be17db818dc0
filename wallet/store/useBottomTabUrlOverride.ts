import { useAppStore } from './appStore';

/** The page that a developer has put in place of a tab's own. */
export function useBottomTabUrlOverride(tabCode?: string): string | undefined {
  return useAppStore((state) => (tabCode ? state.bottomTabUrlOverrides[tabCode] : undefined));
}
