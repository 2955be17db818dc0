/*
 * Passes the store's unread counts to the icon badge and to the stored background counts whenever
 * the account, the user or the counts change. Store, account and app-state events all lead to
 * plan, which queues one sync as a microtask; sync compares its facts with those last handed on
 * and passes changes to handOn. Before the counts are ready it names just the owner of the badge.
 * Failures are reported and don't reach the caller.
 */
import { shallow } from 'zustand/vanilla/shallow';
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import { useAppStore } from '@/wallet/store/appStore';
import { dismissNativeImAlerts } from '../alerts/messageAlerts';
import type { NativeImState } from '../nativeImState';
import type { NativeImStore } from '../nativeImStore';
import {
  clearPrivateUnreadBadge,
  keepPrivateUnreadBadgeOf,
  type PrivateUnreadBadgeOwner,
  syncForegroundPrivateUnreadBadge,
} from './appIconBadge';
import { recordForegroundUnreadCount } from './backgroundUnread';
import { latestReceivedIds } from './countedEvents';
import { BACKGROUND_UNREAD_ACCOUNT_SCOPE, backgroundUnreadScopeForAddress } from './unreadPush';

/**
 * Hands the counts of the selected account on to what outlives messaging and is raised by pushes: the number
 * on the app's icon, and the counts by wallet. Gives the function that ends it.
 */
export function keepUnreadNumbers(store: NativeImStore, address: string | undefined): () => void {
  // A queued microtask can't be called back, so sync checks this flag in case the end came between
  // plan and its run.
  let hasEnded = false;
  let isPlanned = false;
  let last: readonly unknown[] = [];

  function sync(): void {
    isPlanned = false;
    const { accountId } = getWalletCoreSessionScope();
    if (hasEnded || !accountId || !address) return;
    const state = store.getSnapshot();
    const { cacheHydrated, walletIdentityStatus, payload, conversations, unreadSummary } = state;
    const userId = payload?.userId;
    const isCounted = cacheHydrated && walletIdentityStatus === 'ready';
    const facts = [accountId, userId, isCounted, conversations, unreadSummary];
    // Compares item by item, lists and summary by reference, so a store write that touches none of
    // the five facts hands nothing on.
    if (shallow(last, facts)) return;
    last = facts;
    const scope = backgroundUnreadScopeForAddress(address);
    // Until cache and identity are ready, a count of 0 may just mean "not read yet", so no count
    // is passed on here.
    if (userId && isCounted) handOn({ accountId, scope, userId }, state);
    else keepPrivateUnreadBadgeOf({ accountId, scope, userId }).catch(reportBadge);
  }

  /** Waits until whoever changes both account and store is done with them. */
  function plan(): void {
    if (isPlanned) return;
    isPlanned = true;
    queueMicrotask(sync);
  }

  const ends = [
    store.subscribe(plan),
    subscribeWalletCoreSessionScope(plan),
    appState.subscribe(() => {
      // Pushes may have counted meanwhile.
      last = [];
      // With the held facts emptied, sync hands the same counts on again and so replaces what
      // pushes have added.
      plan();
    }),
  ];
  plan();
  return () => {
    hasEnded = true;
    for (const end of ends) end();
    // While a wallet remains, badge and alerts outlive this end; they go when none is left.
    if (useAppStore.getState().isInitWallet) return;
    clearPrivateUnreadBadge().catch(reportBadge);
    dismissNativeImAlerts().catch((error) => {
      captureError(error, { operation: 'native_im_read_notification_dismiss' });
    });
  };
}

function handOn(
  owner: PrivateUnreadBadgeOwner,
  { conversations, unreadSummary }: NativeImState,
): void {
  const { accountId, scope } = owner;
  const { total, announcements } = unreadSummary;
  const received = latestReceivedIds(conversations);
  syncForegroundPrivateUnreadBadge(owner, total, received).catch(reportBadge);
  try {
    if (scope === BACKGROUND_UNREAD_ACCOUNT_SCOPE) {
      recordForegroundUnreadCount(accountId, scope, total, received);
    } else {
      // The two scopes must not hold the same announcements twice: a total of 15 with 7
      // announcements is stored as 8 for the wallet and 7 for the account.
      recordForegroundUnreadCount(accountId, scope, total - announcements, received);
      recordForegroundUnreadCount(accountId, BACKGROUND_UNREAD_ACCOUNT_SCOPE, announcements);
    }
  } catch (error) {
    captureError(error, { operation: 'native_im_background_unread' });
  }
}

function reportBadge(error: unknown): void {
  captureError(error, { operation: 'native_im_app_icon_badge' });
}
