/*
 * Gathers the state and actions of the asset home for the selected account and network. The
 * address and network from the home controller feed the bound-asset and activation hooks, while
 * the platform account depends on whether the platform is open and an account exists. Coming to
 * the front refreshes the home data and the activation state; send and receive pass an activation
 * check first. The result spreads the controller's fields and then replaces onSend and onReceive
 * with the checked versions, so the spread has to stay first.
 */
import { useFocusEffect, useNavigation } from 'expo-router';
import { useCallback, useEffectEvent, useState } from 'react';
import { supportsLegacyActivities } from '@/config/deploymentSwitches';
import { usePiActivation } from '@/features/receive/usePiActivation';
import { scheduleIdleWork } from '@/im/scheduleIdleWork';
import { usePlatformWinddown } from '@/shell/winddown/usePlatformWinddown';
import { useT } from '@/ui/i18n/t';
import { useRootToast } from '@/ui/toast/useAppToast';
import { useAssetHomeController } from '../data/useAssetHomeController';
import { usePlatformTicketAccount } from '../data/usePlatformTicketAccount';
import { useMarudoBoundAsset } from '../marudo/useMarudoBoundAsset';
import type { AssetAccountTab } from './AssetAccountTabs';
import { describeHomeTotals } from './homeTotals';

/** How long a refresh may wait for the page to be drawn. */
const REFRESH_WITHIN_MS = 300;

export type AssetHomeScreenState = ReturnType<typeof useAssetHomeScreen>;

export function useAssetHomeScreen() {
  const t = useT();
  const { showToast } = useRootToast();
  const navigation = useNavigation();
  const home = useAssetHomeController();
  const { selectedAccount, selectedNetwork } = home;
  const address = selectedAccount?.address;
  const hasAccount = selectedAccount !== undefined;

  const isPlatformOpen = !usePlatformWinddown().platformBlocked && supportsLegacyActivities();
  const platform = usePlatformTicketAccount(isPlatformOpen && hasAccount);
  const marudo = useMarudoBoundAsset(address, selectedNetwork);
  const activation = usePiActivation(address, selectedNetwork);
  // The choice survives the platform being closed. Screens go by showsPlatform, which needs both
  // the open platform and this tab.
  const [tab, setTab] = useState<AssetAccountTab>('platform');
  const [isPiGuideOpen, setIsPiGuideOpen] = useState(false);

  // An effect event sees the newest home and activation without being a dependency, so a plain
  // rerender doesn't schedule another refresh.
  const refreshOnFocus = useEffectEvent(() => {
    void home.onAutoRefresh();
    activation.refresh();
  });
  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: another account or network is refreshed at once
    useCallback(
      () => scheduleIdleWork(refreshOnFocus, REFRESH_WITHIN_MS),
      [selectedAccount?.id, selectedNetwork],
    ),
  );

  /** An address that isn't activated can neither send nor receive. */
  const onceActivated = (action: () => void) => async () => {
    // No obstacle runs the action, 'inactive' opens the guide, and any other obstacle counts as a
    // failed check and shows the toast.
    const obstacle = await activation.check();
    // Who went elsewhere during the check stays there.
    if (!navigation.isFocused()) return;
    if (!obstacle) action();
    else if (obstacle === 'inactive') setIsPiGuideOpen(true);
    else showToast(t('token.send.piActivationCheckFailed'));
  };

  return {
    ...home,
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
    isPiGuideOpen,
    setIsPiGuideOpen,
    onSend: onceActivated(home.onSend),
    onReceive: onceActivated(home.onReceive),
    // The first two refreshes are started but not awaited. The promise settles with home.onRefresh
    // alone, and just its falsy answer shows the toast.
    refreshAll: async () => {
      activation.refresh();
      void platform.refresh();
      if (!(await home.onRefresh())) showToast(t('home.refreshFailed'));
    },
  };
}
