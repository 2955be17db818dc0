import { AccessibilityInfo } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { getImConversations } from '@/im/transport/conversations';
import { setAppStatus } from '@/platform/app-state/appState.node';
import {
  notificationPermission,
  shownNotifications,
} from '@/platform/notifications/notifications.node';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { clearChatDetailsCache } from '../caches/chatAccessCaches';
import { setNativeImCallAudio } from './callAudio';
import { dismissNativeImReadAlerts, notifyNativeImMessage } from './messageAlerts';
import { setPushEnabledLocally } from './notificationAccess';
import { registerVisibleChatNotificationTarget } from './notificationAlerts';

// The mutes are read from this list, so its answer decides whether a chat is muted.
jest.mock('@/im/transport/conversations', () => ({ getImConversations: jest.fn() }));

const ALWAYS = () => true;
let count = 0;

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});
beforeEach(() => {
  shownNotifications.clear();
  // Mutes are cached by generation, user and chat, which are mostly the same here; a muted 'you'
  // would otherwise silence later tests.
  clearChatDetailsCache();
  setAppStatus('active');
  setPushEnabledLocally(true);
  setNativeImCallAudio(() => false);
  notificationPermission.set({ status: 'granted' });
  // An empty list means that no chat is muted.
  jest.mocked(getImConversations).mockResolvedValue([]);
});

/** Each message is another one, unless it has an id. */
function notify(change: Partial<NativeImMessage> = {}, isCurrent = ALWAYS, sender = {}) {
  count += 1;
  const message = receivedMessage({ id: `m${count}`, ...change });
  const recipient = { generation: 1, userId: 'me' };
  return notifyNativeImMessage({ message, recipient, ...sender }, isCurrent);
}
const shown = () => [...shownNotifications.values()];

test('an alert tells who wrote what, and where', async () => {
  const group = { name: ' Team ', isOfficial: true };
  await notify({ conversationKind: 'group', targetId: 'g1', text: ' hello ' }, ALWAYS, {
    senderName: 'Alice',
    senderUid: 'P12345678',
    group,
  });
  // Each emoji takes two UTF-16 units, so cutting by string length would leave 100 of them; 200
  // are expected because the text is cut by code points.
  await notify({ text: '😀'.repeat(250) }, ALWAYS, { senderName: 'Bob' });
  expect(shown()).toMatchObject([
    {
      id: 'im-chat:me:group:g1',
      title: 'Team',
      body: 'P12345678 · Alice: hello',
      data: { type: 'im.group', groupId: 'g1', groupType: 'official', recipientUserId: 'me' },
    },
    { title: 'Bob', body: '😀'.repeat(200), data: { type: 'im.private', userId: 'you' } },
  ]);
  // Blank text and no sender name: both title and body fall back to the general texts.
  await notify({ text: ' ' });
  expect(shown().at(-1)).toMatchObject({ title: 'Messages', body: 'You have a new message' });
});

test.each<[string, () => unknown, Partial<NativeImMessage>]>([
  ['of one’s own', () => undefined, { outgoing: true }],
  ['that was recalled', () => undefined, { recalled: 'visible' }],
  ['while they are off in the app', () => setPushEnabledLocally(false), {}],
  ['without the permission', () => notificationPermission.set({ status: 'denied' }), {}],
  [
    'of a muted chat',
    () =>
      jest
        .mocked(getImConversations)
        .mockResolvedValue([{ conversationType: 1, targetId: 'you', notificationLevel: 1 }]),
    {},
  ],
])('no alert for a message %s', async (_case, prepare, change) => {
  // Runs after beforeEach, so it overrides the permissive defaults set there.
  prepare();
  await notify(change);
  expect(shown()).toEqual([]);
});

test('a message of the chat on the screen is only said, also with alerts off, until the app is left', async () => {
  const say = jest.mocked(AccessibilityInfo.announceForAccessibility).mockClear();
  const chat = { userId: 'me', kind: 'private', targetId: 'you', current: ALWAYS } as const;
  const leave = registerVisibleChatNotificationTarget(chat);
  // Speech doesn't depend on the switch, since the chat on the screen is handled before the switch
  // is read.
  setPushEnabledLocally(false);
  await notify({ id: 'once', text: ' hello ' }, ALWAYS, { senderName: 'Bob' });
  // The claim on 'once' is already taken, so this one isn't spoken again.
  await notify({ id: 'once' });
  // Attachment placeholders are translated before they are spoken; without a sender name there is
  // no prefix.
  await notify({ text: '[图片]' });
  await notify({ outgoing: true });
  expect(say.mock.calls.flat()).toEqual(['Bob: hello', '[Image]']);
  setPushEnabledLocally(true);
  expect(shown()).toEqual([]);
  // The chat is still registered, but it no longer counts as on the screen once the app isn't
  // active.
  setAppStatus('background');
  await notify();
  expect(shown()).toHaveLength(1);
  // The registration is module state too, and would turn later alerts for 'you' into speech.
  leave();
});

test('an alert during a call makes no sound', async () => {
  setNativeImCallAudio(ALWAYS);
  await notify();
  expect(shown()).toMatchObject([
    { sound: false, priority: 'low', data: { zantSilentChatAlert: true } },
  ]);
});

test('a message alerts once, and not the next user', async () => {
  await notify({ id: 'same' });
  shownNotifications.clear();
  await notify({ id: 'same' });
  expect(shown()).toEqual([]);

  // The session holds until the notification is shown and ends right then, so the alert is posted
  // and must be taken away again.
  await notify({}, () => shownNotifications.size === 0);
  expect(shown()).toEqual([]);
});

test('a failed look at the mutes means no alert, and the next message asks again', async () => {
  // The failure must leave neither a cached answer nor a pending read behind, or the second
  // message would not get its alert.
  jest.mocked(getImConversations).mockRejectedValueOnce(new Error('offline'));
  await expect(notify()).rejects.toThrow('offline');
  await notify();
  expect(shown()).toHaveLength(1);
});

// The alert's message was sent at 1000. Reading up to 1000 covers it only if no other message is
// named, as two can share one instant; 1001 covers it in any case, and its own id does so even at
// 1.
test.each([
  [1000, undefined, true],
  [1000, 'another', false],
  [1001, 'another', true],
  [1, 'this', true],
  [999, undefined, false],
])(
  'who has read up to %d and %s message needs its alert no more: %s',
  async (readAt, which, isGone) => {
    const id = `${readAt}-${which}`;
    await notify({ id, sentTime: 1000 });
    const messageId = which === 'this' ? id : which;
    const dismiss = (kind: 'private' | 'group', userId: string) =>
      dismissNativeImReadAlerts(kind, 'you', userId, readAt, ALWAYS, messageId);
    // Neither the same id as a group nor another recipient may remove the alert; only the third
    // call matches on all counts.
    await dismiss('group', 'me');
    await dismiss('private', 'you');
    expect(shown()).toHaveLength(1);
    await dismiss('private', 'me');
    expect(shown()).toHaveLength(isGone ? 0 : 1);
  },
);
