/*
 * Checks what notices and texts show, together with the readers of system events and mentions that
 * stand behind them. Notices are built from a body that is written as JSON into the raw data, as
 * the readers expect it. Comparisons with toEqual pass over keys that are undefined, so a result
 * without an event or operation needs no mention of them.
 */
import { ImConversationType, ImMessageType } from './imEnums';
import { parseNativeImMention } from './mentions';
import { readNativeImSystemEvent } from './systemEvents';
import { nativeImTextContent } from './textContent';

/**
 * A "u" and 32 hexadecimal digits, the form that a joined user's id must have.
 */
const USER = `u${'0a'.repeat(16)}`;
const NOTICE = { operation: 'GroupJoin', operatorUserId: USER, message: ' Ana joined ' };
const LIVE = { version: 1, kind: 'started', roomId: 'r1', name: 'News', mode: 'video' };
const { GROUP, PRIVATE } = ImConversationType;

/**
 * A group notice around the given body; change replaces fields of the message, not of the body.
 */
const notice = (body: object, change: object = {}) => ({
  conversationType: GROUP,
  objectName: 'RC:GrpNtf',
  rawData: JSON.stringify(body),
  ...change,
});

test('a notice of a join shows its text and names who joined', () => {
  const systemEvent = { kind: 'group_join', operation: 'GroupJoin', joinedUserId: USER };
  expect(nativeImTextContent(notice(NOTICE))).toEqual({
    text: 'Ana joined',
    system: true,
    systemEvent,
  });
  // The event doesn't depend on the notice having a text.
  expect(readNativeImSystemEvent(notice({ ...NOTICE, message: '' }))).toEqual(systemEvent);
  // In capitals the id no longer fits its pattern, so the join is kept but nobody is named.
  const stranger = notice({ ...NOTICE, operatorUserId: USER.toUpperCase() });
  expect(readNativeImSystemEvent(stranger)).toEqual({ kind: 'group_join', operation: 'GroupJoin' });
});

// Each row misses one condition of the event: a known operation, raw data within 16384 characters,
// or a group chat. The text is shown regardless.
test.each([
  ['of another kind', notice({ ...NOTICE, operation: 'Quit' })],
  ['of great length', notice({ ...NOTICE, more: 'a'.repeat(16_384) })],
  ['in a private chat', notice(NOTICE, { conversationType: PRIVATE })],
])('a notice %s is shown without an event', (_case, message) => {
  expect(nativeImTextContent(message)).toEqual({ text: 'Ana joined', system: true });
});

// The operation counts if the group in the data is the one that the message came to; the last id
// is refused for its length.
test.each([
  ['gov_a1', 'g1', 'gov_a1'],
  ['gov_a1', 'g2', undefined],
  [`gov_${'a'.repeat(81)}`, 'g1', undefined],
])('a notice of the operation %s in the group %s leads to %s', (operationId, groupId, expected) => {
  const data = JSON.stringify({ groupId, operationId });
  const body = { operation: 'Governance', data, message: 'Closing' };
  const content = nativeImTextContent(notice(body, { targetId: 'g1' }));
  expect(content?.governanceOperationId).toBe(expected);
});

test('a notice without a text is no text', () => {
  const blank = notice({ message: ' ' }, { objectName: 'RC:InfoNtf' });
  expect(nativeImTextContent(blank)).toBeUndefined();
});

// A live event makes a text a notice in groups, not in private chats. A started one needs its
// mode, an ended one doesn't; a name with spaces around it or an underscore in the room id spoils
// it.
test.each([
  [LIVE, GROUP, true],
  [LIVE, PRIVATE, undefined],
  [{ ...LIVE, mode: undefined }, GROUP, undefined],
  [{ ...LIVE, mode: undefined, kind: 'ended' }, GROUP, true],
  [{ ...LIVE, name: ' a ' }, GROUP, undefined],
  [{ ...LIVE, roomId: 'r_1' }, GROUP, undefined],
])('whether a text with %j in a chat of type %i is a notice', (event, conversationType, system) => {
  const extra = JSON.stringify(event);
  const message = { messageType: ImMessageType.TEXT, conversationType, text: 'Live', extra };
  expect(nativeImTextContent(message)).toEqual({ text: 'Live', system });
});

// Type 0 means everyone, and its list is ignored. Type 1 keeps trimmed, distinct ids: " a", "b",
// "a", a blank and a number leave "a" and "b". If no id remains, there is no mention.
test.each([
  [
    { type: 0, userIdList: ['a'] },
    { all: true, userIds: [] },
  ],
  [
    { type: 1, userIdList: [' a', 'b', 'a', ' ', 1] },
    { all: false, userIds: ['a', 'b'] },
  ],
  [{ type: 1, userIdList: [' '] }, undefined],
  [{ type: 1 }, undefined],
  [{ type: 2, userIdList: ['a'] }, undefined],
  [undefined, undefined],
])('reads the mentions %j', (info, mention) => {
  expect(parseNativeImMention(info)).toEqual(mention);
});
