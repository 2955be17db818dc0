import { isRecord } from '@/api/isRecord';
import {
  isAppIconBadgeSummaryNotification,
  NATIVE_IM_FALLBACK_ROUTE,
} from '@/im/model/notificationRoutes';
import { clock } from '@/platform/clock/clock';
import { notifications } from '@/platform/notifications/notifications';
import type { ShownNotification } from '@/platform/notifications/types';
import { useAppStore } from '@/wallet/store/appStore';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { shouldRequireUnlockOnResume } from '@/wallet/vault/appLockTimeout';
import { reportAs } from '../reportAs';
import { claimNotificationResponse } from './claimNotificationResponse';
import { type NotificationTarget, resolveNotificationTarget } from './resolveNotificationTarget';

/** "pending" holds the notification back until the wallets are loaded. */
export type RecipientSelection = 'selected' | 'missing' | 'pending';

interface NotificationHost {
  /** The selected account's address in lower case. */
  accountIdentity: string | null;
  selectRecipient: (address: string) => RecipientSelection;
  onEvent: (event: 'received' | 'opened', data: unknown) => void;
  openRoute: (route: string) => void;
}

interface PendingNavigation extends NotificationTarget {
  /** The account in whose name the tap was accepted. */
  accountIdentity: string | null;
}

/** The newest accepted tap. It outlives a switch of the account: its recipient may be selected first. */
let pending: PendingNavigation | null = null;
let host: NotificationHost | null = null;

/** Follows the notifications of one account. Gives the function that ends it. */
export function startNotificationNavigation(newHost: NotificationHost): () => void {
  host = newHost;
  const unsubscribes = [
    notifications.onReceived(({ data }) => newHost.onEvent('received', data)),
    notifications.onTapped((tap) => {
      newHost.onEvent('opened', tap.data);
      acceptTap(() => tap, 'handle_notification_response');
    }),
    useAppLockStore.subscribe(openPendingNotification),
  ];
  acceptTap(notifications.lastTapped, 'read_last_notification_response');
  openPendingNotification();
  return () => {
    if (host === newHost) host = null;
    for (const unsubscribe of unsubscribes) unsubscribe();
  };
}

/** Opens what the newest tap leads to, as soon as the lock and the selected account allow it. */
export function openPendingNotification(): void {
  if (!host || !pending || !mayOpen(host, pending)) return;
  const { accountIdentity, selectRecipient } = host;
  const { recipientAddress } = pending;
  if (recipientAddress && recipientAddress !== accountIdentity) {
    // The selected account starts a host of its own, which goes on from here.
    if (selectRecipient(recipientAddress) !== 'missing') return;
    pending = { route: NATIVE_IM_FALLBACK_ROUTE, accountIdentity };
  }
  const [currentHost, target] = [host, pending];
  // The screens of an account that was selected just now are drawn first.
  setTimeout(() => {
    if (host !== currentHost || pending !== target || !mayOpen(host, target)) return;
    pending = null;
    host.openRoute(target.route);
  }, 0);
}

function acceptTap(readTap: () => ShownNotification | null, operation: string): void {
  const accountIdentity = host?.accountIdentity ?? null;
  // At start the account is not loaded yet: the system keeps the tap until it is.
  if (accountIdentity === null && useAppStore.getState().isInitWallet) return;
  try {
    const tap = readTap();
    if (!tap) return;
    const isFirst = claimTap(tap, accountIdentity);
    // Claims count for each account: left with the system, the tap would open again after a switch.
    notifications.clearLastTapped();
    const target = isFirst ? resolveNotificationTarget(tap.data) : null;
    if (!target) return;
    pending = { ...target, accountIdentity };
    openPendingNotification();
  } catch (error) {
    reportAs(operation)(error);
  }
}

function claimTap({ id, data }: ShownNotification, accountIdentity: string | null): boolean {
  if (isAppIconBadgeSummaryNotification(data)) return false;
  const messageId = isRecord(data) ? data.messageId : undefined;
  return claimNotificationResponse(id, accountIdentity, messageId);
}

function mayOpen({ accountIdentity }: NotificationHost, target: PendingNavigation): boolean {
  if (accountIdentity === null || isLocked()) return false;
  return [target.accountIdentity, target.recipientAddress].includes(accountIdentity);
}

function isLocked(): boolean {
  const lock = useAppLockStore.getState();
  return (
    !lock.hasHydrated ||
    lock.isLocked ||
    shouldRequireUnlockOnResume(lock.timeout, lock.lastBackgroundedAtMs, clock.phoneNow())
  );
}
