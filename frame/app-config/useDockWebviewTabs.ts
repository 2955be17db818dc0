/*
 * Joins the configured tabs that may be opened with the built-in trading tab and leaves order and
 * filtering to buildDockWebviewTabs.
 */
import { getMarudoMiningUrl } from '@/config/activityPages';
import { Network } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { useBootstrapSelectedNetwork } from '@/wallet/store/bootstrap';
import type { BottomTabConfig } from './bottomTabs';
import { buildDockWebviewTabs } from './dockTabs';
import { createMarudoTradingTab } from './marudoTrading';
import { useBottomTabs } from './useBottomTabs';
import { useEnvironmentValue } from './useEnvironmentValue';

/** The web pages of the tab bar: entry i fills slot i. */
export function useDockWebviewTabs(): BottomTabConfig[] {
  const t = useT();
  const bottomTabs = useBottomTabs();
  const miningUrl = useEnvironmentValue(getMarudoMiningUrl);
  // The mining service doesn't trade there.
  const isTestNetwork = useBootstrapSelectedNetwork() === Network.BSC_TESTNET;
  // Null does more than leave out the built-in tab: buildDockWebviewTabs then drops configured
  // tabs that trade at the mining service as well.
  const tradingTab = isTestNetwork ? null : createMarudoTradingTab(t('tab.marudoTrade'), miningUrl);
  // The list isn't cut to DOCK_WEBVIEW_SLOT_COUNT here.
  return buildDockWebviewTabs(bottomTabs, tradingTab);
}
