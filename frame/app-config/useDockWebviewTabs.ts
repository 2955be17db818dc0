import { getMarudoMiningUrl } from '@/config/activityPages';
import { isBrowserDestinationAllowed } from '@/config/deploymentSwitches';
import { Network } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { useBootstrapSelectedNetwork } from '@/wallet/store/bootstrap';
import { useAppConfigStore } from './appConfigStore';
import type { BottomTabConfig } from './bottomTabs';
import { buildDockWebviewTabs } from './dockTabs';
import { createMarudoTradingTab } from './marudoTrading';
import { useEnvironmentValue } from './useEnvironmentValue';

/** Every tab of the configuration whose page the app may open. */
export function useBottomTabs(): BottomTabConfig[] {
  const bottomTabs = useAppConfigStore((state) => state.bottomTabs);
  return bottomTabs.filter(({ pageUrl }) => isBrowserDestinationAllowed(pageUrl));
}

/** The web pages of the tab bar: entry i fills slot i. */
export function useDockWebviewTabs(): BottomTabConfig[] {
  const t = useT();
  const bottomTabs = useBottomTabs();
  const miningUrl = useEnvironmentValue(getMarudoMiningUrl);
  // The mining service doesn't trade there.
  const isTestNetwork = useBootstrapSelectedNetwork() === Network.BSC_TESTNET;
  const tradingTab = isTestNetwork ? null : createMarudoTradingTab(t('tab.marudoTrade'), miningUrl);
  return buildDockWebviewTabs(bottomTabs, tradingTab);
}
