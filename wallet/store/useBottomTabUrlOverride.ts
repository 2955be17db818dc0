import { useAppStore } from './appStore';
import { useIsProductionLocked } from './useIsProductionLocked';

/** The page that a developer has put in place of a tab's own. It is trusted like that one. */
export function useBottomTabUrlOverride(tabCode: string): string | undefined {
  const isLocked = useIsProductionLocked();
  const override = useAppStore((state) => state.bottomTabUrlOverrides[tabCode]);
  return isLocked ? undefined : override;
}
