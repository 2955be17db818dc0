/*
 * Compares the preview line with exact English texts, one case per row. Small builders make a
 * conversation, a call and a topic with plain defaults, so a row states just what it is about. All
 * cases share one reader, whose own id is `me` and whose sender name is `Ann`.
 */
import '@/ui/i18n/messages/messagingHome';
import '@/ui/i18n/messages/messagingKit';
import type { NativeImCallSummary } from '@/im/model/cards/callSummary';
import { conversationKey } from '@/im/model/conversationKey';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { conversationPreview } from './conversationPreview';

// The expected texts are English, so the language is set before the cases run. The table below is
// built earlier, while the file loads, and so must not hold translated text itself.
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

/**
 * `change` is spread last and can override each default. Without `latest` the conversation has no
 * message at all, which is not the same as one with an empty text.
 */
const conversation = (
  kind: 'private' | 'group',
  latest?: Partial<NativeImMessage>,
  change: Partial<NativeImConversation> = {},
): NativeImConversation => ({
  key: conversationKey(kind, 'x'),
  kind,
  targetId: 'x',
  unreadCount: 0,
  mentionCount: 0,
  pinned: false,
  latest: latest && receivedMessage({ conversationKind: kind, ...latest }),
  ...change,
});
/**
 * The caller `me` is also the reader's own id, so a rejected call reads as declined by the other
 * side.
 */
const call = (change: Partial<NativeImCallSummary>): Partial<NativeImMessage> => ({
  callSummary: {
    summaryId: 's',
    reservationId: 'r',
    callerUserId: 'me',
    calleeUserId: 'you',
    mediaType: 'audio',
    outcome: 'completed',
    endedAt: 1,
    durationSeconds: 0,
    ...change,
  },
});
/**
 * Its `sentTime` is weighed against that of the latest message: 6 against 5 shows the topic, 5
 * against 5 keeps the message.
 */
const topic = (sentTime: number) => ({
  latestTopic: { id: 't', title: 'Ropes', sentTime, messageId: 'm', preview: 'New ones' },
});

// The call of 3725 seconds is 62 full minutes (3720 seconds) and 5 seconds, hence 62:05: minutes
// aren't turned into hours.
test.each([
  ['nobody has written yet', conversation('private'), 'Say hello'],
  ['a group in which nobody has', conversation('group'), 'Open the group'],
  ['a group tells who wrote', conversation('group', { text: 'hi' }), 'Ann: hi'],
  [
    'its notices are nobody’s',
    conversation('group', { text: 'Bo joined', system: true }),
    'Bo joined',
  ],
  ['a file', conversation('group', { text: '[文件] plan.txt' }), 'Ann: [File] plan.txt'],
  [
    'a recalled message',
    conversation('group', { recalled: 'visible' }),
    'Message deleted by its sender',
  ],
  ['one that left no trace', conversation('group', { recalled: 'hidden' }), ''],
  ['a call', conversation('private', call({ durationSeconds: 3725 })), 'Voice call · 62:05'],
  [
    'a call that the other side declined',
    conversation('private', call({ outcome: 'rejected', mediaType: 'video' })),
    'Video call · They declined',
  ],
  [
    'a topic is the latest',
    conversation('group', { text: 'hi', sentTime: 5 }, topic(6)),
    '#Ropes · New ones',
  ],
  ['a topic just as old', conversation('group', { text: 'hi', sentTime: 5 }, topic(5)), 'Ann: hi'],
  [
    'only topics are unread',
    conversation('group', { text: 'hi' }, { topicsUnreadCount: 2 }),
    '2 new messages in topics',
  ],
  [
    'topics are unread, too',
    conversation('group', { text: 'hi' }, { topicsUnreadCount: 2, unreadCount: 1 }),
    'Unread in topics · Ann: hi',
  ],
])('%s', (_name, item, expected) => {
  // `Ann` is passed even for notices and recalled messages, so those rows also show that the name
  // is left out there.
  expect(conversationPreview(item, { ownUserId: 'me', senderName: 'Ann' }, t)).toBe(expected);
});
