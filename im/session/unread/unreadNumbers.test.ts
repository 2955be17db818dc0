/*
 * Plays pushes and messaging against each other and reads the two numbers that result: the one on
 * the icon and the stored one for a wallet. The counter and keepUnreadNumbers run on a real store,
 * while push does what an arriving push sets off, and both sides write to the same stored counts.
 * Messaging's part is settled by a short real wait, because the numbers are handed on in
 * microtasks and promises. Key-value entries are removed before each test, and the session is set
 * to account 1.
 */
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { keyValue } from '@/platform/key-value/keyValue';
import {
  getBadgeCount,
  notifications,
  shownNotifications,
} from '@/platform/notifications/notifications.node';
import { useAppStore } from '@/wallet/store/appStore';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { messagingPayload } from '../testing/signIn';
import { syncBackgroundPrivateUnreadBadge } from './appIconBadge';
import { applyBackgroundUnreadSync, getBackgroundUnreadForWallet } from './backgroundUnread';
import { keepUnreadNumbers } from './keepUnreadNumbers';
import { createNativeImUnreadCounter } from './unreadCounter';
import { backgroundUnreadScopeForAddress } from './unreadPush';

// The service tells nothing here, so the totals come from the conversations alone.
jest.mock('@/im/requests/unreadSummary', () => ({ getImUnreadSummary: async () => ({}) }));

const ADDRESS = `0x${'a'.repeat(40)}`;
const OTHER = `0x${'b'.repeat(40)}`;
/**
 * Real time, long enough for the planned sync and the promises it starts.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

/** The number on the icon, and that in the header. */
const numbers = async (address = ADDRESS) => [
  getBadgeCount(),
  await getBackgroundUnreadForWallet('1', address),
];

/**
 * The event's id is also the id of the message it tells of, by which a push and a received message
 * are known to be the same.
 */
const PUSH = {
  accountId: '1',
  eventId: 'm1',
  source: 'im.private',
  scope: backgroundUnreadScopeForAddress(ADDRESS),
  recipientUserId: 'me',
};
/**
 * One push raises both numbers: first the stored count, then the badge.
 */
async function push(change: Partial<typeof PUSH> = {}) {
  const event = { ...PUSH, ...change };
  applyBackgroundUnreadSync(event);
  await syncBackgroundPrivateUnreadBadge(event);
}

/** The user has so many unread messages, of which this phone has received those named. */
function chat(unreadCount: number, ...receivedMessageIds: string[]): NativeImConversation {
  // The last id named is taken as the newest message, so it must stand at the end.
  const latest = receivedMessage({ messageUId: receivedMessageIds.at(-1) });
  const row = { key: 'private:you', kind: 'private', targetId: 'you', mentionCount: 0 } as const;
  return { ...row, pinned: false, unreadCount, receivedMessageIds, latest };
}

function startMessaging(address = ADDRESS) {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const ends = [
    createNativeImUnreadCounter(store, writer).start(),
    keepUnreadNumbers(store, address),
  ];
  return {
    show: async (...conversations: NativeImConversation[]) => {
      writer.batch(() => {
        const payload = messagingPayload('me');
        // All three are needed: without user, hydrated cache and ready identity, keepUnreadNumbers
        // hands on no counts.
        writer.write({ payload, cacheHydrated: true, walletIdentityStatus: 'ready' });
        writer.setSdkConversations(conversations);
      });
      await settle();
    },
    end: () => {
      // Reversed, so that keepUnreadNumbers has unsubscribed before the counter writes its empty
      // summary.
      for (const end of ends.reverse()) end();
    },
  };
}

beforeEach(() => {
  for (const key of keyValue.keys()) keyValue.remove(key);
  const session = { accountId: '1', deviceId: '1', sessionId: '1', terminalStatus: null };
  updateWalletCoreSessionScope(session);
  // With a wallet present, ending messaging leaves the numbers as they are.
  useAppStore.setState({ isInitWallet: true });
});

test('a message counts once, whether its push comes before it, after it or twice', async () => {
  const { show, end } = startMessaging();
  await show(chat(0));
  await push();
  expect(await numbers()).toEqual([1, 1]);
  await show(chat(1, 'm1'));
  // The push for m1 comes a second time, now after the message itself has been received; the
  // number stays 1.
  await push();
  expect(await numbers()).toEqual([1, 1]);
  await show(chat(2, 'm1', 'm2'));
  await push({ eventId: 'm2' });
  expect(await numbers()).toEqual([2, 2]);
  // Messaging hasn't received m3, so its push adds one to the 2, and its repetition adds none.
  await push({ eventId: 'm3' });
  await push({ eventId: 'm3' });
  expect(await numbers()).toEqual([3, 3]);
  // On return to the foreground messaging's own 2 is handed on again and replaces the 3.
  setAppStatus('background');
  setAppStatus('active');
  await settle();
  expect(await numbers()).toEqual([2, 2]);
  end();
});

// Messaging has told 4; a push raises the icon to 5 just when it is meant for the selected account
// as a whole, and not when account, wallet or user differ or a private message names no recipient.
test.each([
  ['another account', { accountId: '2' }, 4],
  ['another wallet', { scope: backgroundUnreadScopeForAddress(OTHER) }, 4],
  ['another user', { recipientUserId: 'you' }, 4],
  ['nobody', { recipientUserId: undefined }, 4],
  ['all wallets', { source: 'message', scope: 'account', recipientUserId: undefined }, 5],
])('a push for %s', async (_whom, change, count) => {
  const { show, end } = startMessaging();
  await show(chat(4));
  await push(change as Partial<typeof PUSH>);
  expect(getBadgeCount()).toBe(count);
  end();
});

test('until messaging knows more, the icon keeps the number of the selected account alone', async () => {
  const first = startMessaging();
  await first.show(chat(150));
  // The badge stops at 99, while the stored count keeps the full 150.
  expect(await numbers()).toEqual([99, 150]);
  first.end();

  // Nothing is shown in this second run, so messaging has no counts yet and the icon keeps its 99.
  const again = startMessaging();
  await settle();
  expect(getBadgeCount()).toBe(99);
  again.end();
  // The same account with another address is another owner, so the number goes.
  const other = startMessaging(OTHER);
  await settle();
  expect(getBadgeCount()).toBe(0);
  other.end();
});

test('without a wallet no number is left, and pushes raise none', async () => {
  const { show, end } = startMessaging();
  await show(chat(4));
  // Set before the end, which reads it to decide whether to clear the badge.
  useAppStore.setState({ isInitWallet: false });
  end();
  await push();
  expect(getBadgeCount()).toBe(0);
});

test('what messaging has told stays in the system’s list until the last wallet goes', async () => {
  const told = { title: 'Bob', body: 'hello', channelId: 'default', sound: true };
  const rest = { type: 'zant.wallet.swap.confirmed' };
  await notifications.show({ ...told, id: 'chat', data: { type: 'im.private', userId: 'you' } });
  await notifications.show({ ...told, id: 'request', data: { type: 'im.friend' } });
  await notifications.show({ ...told, id: 'swap', data: rest });
  // A wallet is still there, so this end dismisses nothing.
  startMessaging().end();
  await settle();
  expect([...shownNotifications.keys()]).toEqual(['chat', 'request', 'swap']);

  const { end } = startMessaging(OTHER);
  // Now the chat and the friend request go, and the swap notice, which isn't messaging's, stays.
  useAppStore.setState({ isInitWallet: false });
  end();
  await settle();
  expect([...shownNotifications.keys()]).toEqual(['swap']);
});

test('what an earlier version of the app has counted is still there', async () => {
  // Holds 3 with m1 already counted: the push for m1 adds nothing and the one for m2 makes it 4.
  const stored = { version: 1, count: 3, eventIds: ['m1'], updatedAt: 5 };
  keyValue.set('client-platform-background-unread-v1:1', JSON.stringify(stored));
  await push({ scope: 'account' });
  await push({ scope: 'account', eventId: 'm2' });
  expect((await numbers()).at(1)).toBe(4);
});
