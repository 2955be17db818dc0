import { keyValue } from '@/platform/key-value/keyValue';
import {
  notificationPermission,
  shownNotifications,
} from '@/platform/notifications/notifications.node';
import { notifyConfirmedSwap } from './notifyConfirmedSwap';

const swap = { hash: '0x1', from: 'BNB', to: 'USDT', srcAmount: '0.1', dstAmount: '60' };
const notify = (isCurrent = () => true) =>
  notifyConfirmedSwap({ swap, title: 'Done', channelName: 'Swaps', isCurrent });

test('only who allows notifications gets one, and only while the swap is followed', async () => {
  const request = jest.spyOn(notificationPermission, 'request');
  await notify();
  notificationPermission.set({ status: 'granted', canAskAgain: true });
  keyValue.set('client-platform-push-enabled-v1', 'false');
  await notify();
  keyValue.set('client-platform-push-enabled-v1', 'true');
  let left = 2;
  await notify(() => left-- > 0);
  expect(shownNotifications.size).toBe(0);
  expect(request).not.toHaveBeenCalled();

  await notify();
  expect([...shownNotifications.values()]).toMatchObject([
    {
      id: 'wallet-swap:0x1',
      body: '0.1 BNB → 60 USDT',
      data: { type: 'zant.wallet.swap.confirmed' },
    },
  ]);
});
