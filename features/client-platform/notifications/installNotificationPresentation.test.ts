/*
 * Asks the installed handler about notifications and checks what the user would notice: banner,
 * list entry and sound, with the app in front or behind and with pushes switched off. The messages
 * already shown, the last sound, the chat in sight and the sound guard are remembered outside the
 * tests, so the setup moves the clock on and each chat() is a new message.
 */
import { setPushEnabledLocally } from '@/im/session/alerts/notificationAccess';
import {
  registerVisibleChatNotificationTarget,
  setForegroundMessageSoundGuard,
} from '@/im/session/alerts/notificationAlerts';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { advanceClock } from '@/platform/clock/clock.node';
import { presentationOf } from '@/platform/notifications/notifications.node';
import { installNotificationPresentation } from './installNotificationPresentation';

let messages = 0;
/**
 * The counter runs on over all tests, so two calls give two messages; one result used twice stands
 * for the same message arriving twice.
 */
const chat = (changes = {}) => ({
  type: 'im.group',
  groupId: 'g1',
  recipientUserId: 'me',
  messageId: `m${messages++}`,
  ...changes,
});

/** What the user notices: "banner", "list", "sound". */
async function notice(data: unknown): Promise<string> {
  const shown = await presentationOf(data);
  const { shouldShowBanner, shouldShowList, shouldPlaySound } = shown ?? {};
  return [shouldShowBanner && 'banner', shouldShowList && 'list', shouldPlaySound && 'sound']
    .filter(Boolean)
    .join(' ');
}

beforeEach(() => {
  installNotificationPresentation();
  // A minute is longer than the waits used below, 30,001 ms for the same message and 1,500 ms for
  // the next sound, so one test doesn't mute the next.
  advanceClock(60_000);
  setAppStatus('active');
});

const ALL = 'banner list sound';
const event = { type: 'securityEvent', navigation: 'account-security', eventId: 1 };

// A row holds the data, then what is noticed with the app in front, then behind.
test.each([
  ['a message', { messageCode: 'news' }, ALL, ALL],
  ['the sum of unread messages', { type: 'zant.unread.summary' }, '', ''],
  ['a security event', event, ALL, ALL],
  ['a malformed one', { ...event, eventId: 0 }, '', ''],
  ['a confirmed swap', { type: 'zant.wallet.swap.confirmed' }, 'list', 'banner list'],
  ['a push of a friend request', { type: 'im.friend' }, '', ''],
  ["the app's own notice of it", { type: 'im.friend', zantLocalBusinessAlert: true }, ALL, ALL],
  ['a request to join a group', { type: 'im.group.requests' }, ALL, ALL],
  ['a chat during a call', chat({ zantSilentChatAlert: true }), 'banner list', 'banner list'],
  ['an update notice for nobody', { type: 'zant.ota.update' }, '', ''],
])('%s', async (_name, data, inFront, behind) => {
  expect(await notice(data)).toBe(inFront);
  setAppStatus('background');
  expect(await notice(data)).toBe(behind);
  // The local switch silences every row. It is turned on again afterwards because the next row
  // reads the same setting.
  setPushEnabledLocally(false);
  expect(await notice(data)).toBe('');
  setPushEnabledLocally(true);
});

test('a message shows once, though it comes as a push and as an alert of the app', async () => {
  const message = chat();
  expect(await notice(message)).toBe(ALL);
  expect(await notice(message)).toBe('');
  advanceClock(30_001);
  expect(await notice(message)).toBe(ALL);
});

test('a burst of messages sounds once, and not at all while the guard forbids it', async () => {
  expect(await notice(chat())).toBe(ALL);
  expect(await notice(chat())).toBe('banner list');
  advanceClock(1500);
  setForegroundMessageSoundGuard(() => false);
  // The 1,500 ms are enough for a new sound, so this silence comes from the guard alone. It
  // doesn't use up the sound either: the next message has it without a further wait.
  expect(await notice(chat())).toBe('banner list');
  setForegroundMessageSoundGuard(() => true);
  expect(await notice(chat())).toBe(ALL);
});

test('the chat that is being read shows nothing, its other topics do', async () => {
  let isRead = true;
  const target = { userId: 'me', kind: 'group', targetId: 'g1', current: () => isRead } as const;
  const leave = registerVisibleChatNotificationTarget(target);
  // The target was registered without a topic, and "general" counts as that same chat.
  expect(await notice(chat({ topicId: 'general' }))).toBe('');
  expect(await notice(chat({ topicId: 'sports' }))).not.toBe('');
  expect(await notice(chat({ recipientUserId: 'other' }))).not.toBe('');
  isRead = false;
  expect(await notice(chat())).not.toBe('');
  isRead = true;
  registerVisibleChatNotificationTarget({ ...target, targetId: 'g2' });
  // Leaving g1 after g2 was registered must not remove g2, which is then the chat in sight.
  leave();
  expect(await notice(chat({ groupId: 'g2' }))).toBe('');
});
