import { isBrowserDestinationAllowed } from '@/config/deploymentSwitches';
import { useAppConfigStore } from './appConfigStore';
import type { BottomTabConfig } from './bottomTabs';

/** Every tab of the configuration whose page the app may open. */
export function useBottomTabs(): BottomTabConfig[] {
  const bottomTabs = useAppConfigStore((state) => state.bottomTabs);
  return bottomTabs.filter(({ pageUrl }) => isBrowserDestinationAllowed(pageUrl));
}
