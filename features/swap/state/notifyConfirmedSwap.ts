import { LOCAL_WALLET_SWAP_CONFIRMED } from '@/im/model/notificationRoutes';
import { deliverClientNotification } from '@/im/session/alerts/deliverClientNotification';
import { isPushEnabledLocally } from '@/im/session/alerts/notificationAccess';
import { notifications } from '@/platform/notifications/notifications';
import type { ActiveSwap } from './activeSwap';

const CHANNEL_ID = 'zant-wallet-swaps-v1';

export interface ConfirmedSwapNotice {
  swap: Pick<ActiveSwap, 'hash' | 'from' | 'to' | 'srcAmount' | 'dstAmount'>;
  title: string;
  /** As the system settings show it. */
  channelName: string;
  /** Whether the screen still follows the swap. */
  isCurrent: () => boolean;
}

/** Only where notifications are already allowed: a swap is no moment to ask for them. */
export async function notifyConfirmedSwap(notice: ConfirmedSwapNotice): Promise<void> {
  const { swap, title, channelName, isCurrent } = notice;
  if (!isCurrent() || !isPushEnabledLocally()) return;
  const { status } = await notifications.permission();
  if (status !== 'granted' || !isCurrent()) return;
  await notifications.setChannel({
    id: CHANNEL_ID,
    name: channelName,
    importance: 'default',
    sound: false,
    showBadge: false,
  });
  const { hash, from, to, srcAmount, dstAmount } = swap;
  const notification = {
    id: `wallet-swap:${hash}`,
    title,
    body: `${srcAmount} ${from} → ${dstAmount} ${to}`,
    data: { type: LOCAL_WALLET_SWAP_CONFIRMED },
    channelId: CHANNEL_ID,
    sound: false,
  };
  await deliverClientNotification(notification, isCurrent);
}
