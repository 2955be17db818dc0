/*
 * Checks which action ids a message offers and in what order. Each row changes a few rights
 * against `ALL`, and the ids are joined into one string, so an id that is extra, missing or out of
 * place fails the row.
 */
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { listMessageActions, type MessageRights } from './offeredActions';

/**
 * Grants everything except looking after the group, so a row has to name only the rights in which
 * it differs.
 */
const ALL: MessageRights = {
  userId: 'me',
  isManager: false,
  canWrite: true,
  canTranslate: true,
  canForward: true,
  canSaveFavorite: true,
  canPin: true,
  canReport: true,
};
const received = receivedMessage({ messageUId: 'u1', conversationKind: 'group' });
/**
 * The SDK id counts as a transport, which is what keeps `retry` in the list; the row that removes
 * it loses `retry`.
 */
const failed = unsentMessage({ delivery: 'failed', sdkMessageId: 1 });
const legacy = receivedMessage({ messageUId: 'u1', historySource: 'rongcloud' });
/**
 * The empty text takes `copy` away, and the contact card brings `forward`, which no other row has.
 */
const card = receivedMessage({
  messageUId: 'u1',
  conversationKind: 'group',
  text: '',
  contactCard: { uid: 'P00000001', name: 'Ann' },
});

test.each([
  ['a delivered text', received, {}, 'reply copy translate favorite pin report delete'],
  [
    'one where nobody may write',
    received,
    { canWrite: false, canPin: false },
    'copy translate favorite report delete',
  ],
  [
    'one for who looks after the group',
    received,
    { isManager: true },
    'reply copy translate favorite pin recall report delete',
  ],
  [
    'a private one',
    { ...received, conversationKind: 'private' },
    { isManager: true },
    'reply copy translate favorite report delete',
  ],
  ['a notice', { ...received, system: true }, { isManager: true }, 'copy favorite report delete'],
  ['one that failed', failed, {}, 'retry copy delete'],
  ['one that never reached the service', { ...failed, sdkMessageId: undefined }, {}, 'copy delete'],
  [
    'a file whose upload failed',
    { ...failed, sdkMessageId: undefined, pendingAttachment: { kind: 'file', uri: 'file:///a' } },
    {},
    'retry copy delete',
  ],
  ['one of the older service', legacy, {}, 'copy translate favorite'],
  ['a voice message', { ...received, mediaKind: 'voice' }, {}, 'reply copy pin report delete'],
  ['a contact card', card, {}, 'reply forward pin report delete'],
  ['one the service doesn’t know', receivedMessage(), {}, 'copy translate favorite delete'],
] as const)('%s', (_name, message, rights, ids) => {
  // The row's rights are spread last and so win over `ALL`.
  expect(listMessageActions(message, { ...ALL, ...rights }).join(' ')).toBe(ids);
});
