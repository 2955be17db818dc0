/*
 * Gathers the home page's state into one object: the asset controller's fields, the platform
 * account, the Marudo asset, the activation gate, the totals and the chosen tab. The account and
 * network from the controller feed the other hooks, so it runs first.
 */
import { useState } from 'react';
import { supportsLegacyActivities } from '@/config/deploymentSwitches';
import { usePiGate } from '@/features/receive/usePiGate';
import { usePlatformWinddown } from '@/frame/winddown/usePlatformWinddown';
import { useT } from '@/ui/i18n/t';
import { useRootToast } from '@/ui/toast/useAppToast';
import { useAssetHomeController } from '../data/useAssetHomeController';
import { usePlatformTicketAccount } from '../data/usePlatformTicketAccount';
import { useMarudoBoundAsset } from '../marudo/useMarudoBoundAsset';
import type { AssetAccountTab } from './AssetAccountTabs';
import { describeHomeTotals } from './homeTotals';
import { useFocusRefresh } from './useFocusRefresh';

export type AssetHomeScreenState = ReturnType<typeof useAssetHomeScreen>;

export function useAssetHomeScreen() {
  const t = useT();
  const { showToast } = useRootToast();
  const home = useAssetHomeController();
  const { selectedAccount, selectedNetwork } = home;
  const address = selectedAccount?.address;
  const hasAccount = selectedAccount !== undefined;

  // The hook stands left of `&&`, so it runs on every render, as hooks must.
  const isPlatformOpen = !usePlatformWinddown().platformBlocked && supportsLegacyActivities();
  const platform = usePlatformTicketAccount(isPlatformOpen && hasAccount);
  const marudo = useMarudoBoundAsset(address, selectedNetwork);
  const { activation, onceActivated, ...piGuide } = usePiGate(address, selectedNetwork);
  const [tab, setTab] = useState<AssetAccountTab>('platform');

  // The subject joins account id and network, so a switch of either refreshes at once.
  useFocusRefresh(() => {
    void home.onAutoRefresh();
    activation.refresh();
  }, `${selectedAccount?.id}:${selectedNetwork}`);

  // Later fields win over the spread ones: `onSend` and `onReceive` replace the controller's with
  // versions wrapped by the activation gate.
  return {
    ...home,
    ...piGuide,
    address,
    isPlatformOpen,
    platform,
    marudo,
    activation,
    totals: describeHomeTotals({
      hasAccount,
      isPlatformOpen,
      platform: platform.valuation,
      onchainValue: home.totalAssetValue,
    }),
    tab,
    setTab,
    showsPlatform: isPlatformOpen && tab === 'platform',
    onSend: onceActivated(home.onSend),
    onReceive: onceActivated(home.onReceive),
    // Only the controller's refresh is awaited and can raise the toast; the other two run
    // alongside.
    refreshAll: async () => {
      activation.refresh();
      void platform.refresh();
      if (!(await home.onRefresh())) showToast(t('home.refreshFailed'));
    },
  };
}
