/*
 * Plays taps on notifications against freshly loaded modules and checks which routes open.
 * startProcess stands for a start of the app, signIn for an account being selected, and tap for a
 * tap with its timers run to the end. Routes open from a timeout, so nothing is seen before the
 * fake timers run.
 */
import type { RecipientSelection } from './notificationNavigation';

const [ANNA, BORIS] = ['0xa1', `0x${'b2'.repeat(20)}`];
const HANDLED_KEY = 'client-platform-handled-notifications-v1';
const message = { id: 'push-1', data: { messageCode: 'news' } };
const chatOfBoris = {
  id: 'push-2',
  data: { type: 'im.private', userId: 'u1', recipientAddress: BORIS },
};

/**
 * These are loaded by require after each jest.resetModules, so that the waiting tap and the claims
 * in memory start empty, as in a new process.
 */
let navigation: typeof import('./notificationNavigation');
let system: typeof import('@/platform/notifications/notifications.node');
let lock: typeof import('@/wallet/vault/appLockStore').useAppLockStore;
let app: typeof import('@/wallet/store/appStore').useAppStore;
let keyValue: typeof import('@/platform/key-value/keyValue').keyValue;
let opened: string[];
let recipient: RecipientSelection;
let stop: () => void;

/** A new process of the app, after one that left its list of handled taps. */
function startProcess(handled = '{}'): void {
  jest.resetModules();
  ({ keyValue } = require('@/platform/key-value/keyValue'));
  keyValue.set(HANDLED_KEY, handled);
  navigation = require('./notificationNavigation');
  system = require('@/platform/notifications/notifications.node');
  ({ useAppLockStore: lock } = require('@/wallet/vault/appLockStore'));
  ({ useAppStore: app } = require('@/wallet/store/appStore'));
  // While isInitWallet is true and no account is there, a tap is left with the system. The first
  // test depends on this.
  app.setState({ isInitWallet: true });
  // A lock that hasn't hydrated counts as locked and would hold back every page.
  lock.setState({ hasHydrated: true });
  stop = () => {};
}

function signIn(accountIdentity: string | null): void {
  stop();
  stop = navigation.startNotificationNavigation({
    accountIdentity,
    selectRecipient: () => recipient,
    onEvent: () => {},
    openRoute: (route) => opened.push(route),
  });
  jest.runAllTimers();
}

function tap(notification: typeof message | typeof chatOfBoris): void {
  system.tapNotification(notification);
  jest.runAllTimers();
}

beforeEach(() => {
  jest.useFakeTimers();
  opened = [];
  recipient = 'selected';
  startProcess();
});

test('the tap that starts the app waits for the account, and opens once', () => {
  system.tapNotification(message);
  signIn(null);
  expect(opened).toEqual([]);
  signIn(ANNA);
  expect(opened).toEqual(['/config/messages?messageCode=news']);
  // Claims count for each account, so Boris could still claim this tap. He doesn't get it because
  // accepting it for Anna cleared it from the system.
  signIn(BORIS);
  signIn(ANNA);
  expect(opened).toHaveLength(1);
});

test('a tap that the system reports again after a new start opens nothing', () => {
  signIn(ANNA);
  tap(message);
  // The argument is read before startProcess resets the modules, so it is the list that the old
  // process stored.
  startProcess(keyValue.get(HANDLED_KEY) ?? undefined);
  system.tapNotification(message);
  signIn(ANNA);
  signIn(BORIS);
  expect(opened).toHaveLength(1);
});

test('a live tap is gone for the next account; a new message under its id is another tap', () => {
  signIn(ANNA);
  tap(message);
  signIn(BORIS);
  expect(opened).toHaveLength(1);
  tap({ ...message, data: { ...message.data, messageId: 'm2' } as typeof message.data });
  expect(opened).toHaveLength(2);
});

test('behind the lock only the newest tap waits', () => {
  lock.setState({ isLocked: true });
  signIn(ANNA);
  tap(message);
  tap({ id: 'push-3', data: { messageCode: 'newer' } });
  expect(opened).toEqual([]);
  // No call to open the page is needed: the navigation subscribes to the lock store and tries
  // again when it changes.
  lock.setState({ isLocked: false });
  jest.runAllTimers();
  expect(opened).toEqual(['/config/messages?messageCode=newer']);
});

test('a chat of another account of this phone opens once that one is selected', () => {
  signIn(ANNA);
  recipient = 'pending';
  tap(chatOfBoris);
  recipient = 'selected';
  // Anna's host is still the current one, so even the answer "selected" opens nothing. The tap
  // waits for the host that starts with Boris.
  navigation.openPendingNotification();
  jest.runAllTimers();
  expect(opened).toEqual([]);
  signIn(BORIS);
  expect(opened).toEqual(['/im/private/u1']);
});

test('a chat of somebody who is not on this phone opens the list of chats', () => {
  signIn(ANNA);
  recipient = 'missing';
  tap(chatOfBoris);
  expect(opened).toEqual(['/im']);
});

test('an account that changes before its page opens keeps the page closed', () => {
  signIn(ANNA);
  system.tapNotification(message);
  // The timeout of the tap hasn't run yet. When it does, it finds another host than the one it was
  // set for and gives up.
  signIn(BORIS);
  expect(opened).toEqual([]);
});
