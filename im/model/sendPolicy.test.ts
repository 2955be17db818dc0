/*
 * Checks when a draft is held back for containing Chinese, and that the service's own refusal
 * leads to the same message key. The cases vary one thing at a time: the conversation, the text,
 * or a mention with its place in the text.
 */
import { AppBusinessError } from '@/api/http/errors';
import { MARUDO_COMMUNITY_GROUP_IDS } from '@/config/messaging';
import {
  type DraftMention,
  type ImSendPolicyInput,
  imMessageSendPolicyErrorKey,
  localImMessageSendPolicyErrorKey,
} from './sendPolicy';

const { en, zh } = MARUDO_COMMUNITY_GROUP_IDS;
const KEY = 'social.messageEnglishRequired';
const check = (change: Partial<ImSendPolicyInput>) =>
  localImMessageSendPolicyErrorKey({
    conversationType: 'GROUP',
    targetId: en,
    text: 'Hi 好',
    ...change,
  });

// A channel is judged by its parent group, while a group is judged by its own id, even if a parent
// is given.
test.each<[Partial<ImSendPolicyInput>, string | null]>([
  [{}, KEY],
  [{ targetId: zh }, null],
  [{ conversationType: 'PERSON' }, null],
  [{ conversationType: 'CHANNEL', targetId: 'c1', parentGroupId: en }, KEY],
  [{ targetId: 'g1', parentGroupId: en }, null],
])('%j in the English community', (change, key) => {
  expect(check(change)).toBe(key);
});

// Full-width letters are not Han, but the circled sign normalizes to a Han character. An address
// is left out of the check if its host is plain ASCII without a user name; the pattern wants
// lower-case "https".
test.each([
  ['ＡＢＣ', null],
  ['㊗', KEY],
  ['See https://a.example/好?q=好 now', null],
  ['https://好.example', KEY],
  ['https://好@a.example', KEY],
  ['https://a:b@a.example/好', KEY],
  ['HTTPS://a.example/好', KEY],
])('the text "%s"', (text, key) => {
  expect(check({ text })).toBe(key);
});

// A mention is excused if it has a user id or is a known token for everyone, matches the text at
// its offsets, and has a space, punctuation or the text's edge on both sides.
test.each<[string, Partial<DraftMention>, string | null]>([
  ['@王五, hi', { userId: 'u1' }, null],
  ['Hi @王五 and all', { userId: 'u1' }, null],
  ['@王五 hi', {}, KEY],
  ['@王五a', { userId: 'u1' }, KEY],
  ['a@王五', { userId: 'u1' }, KEY],
  ['@王五 hi', { userId: 'u1', token: '@王六' }, KEY],
  ['@所有人 hi', { all: true, token: '@所有人' }, null],
  ['@王五 hi', { all: true }, KEY],
])('the mention in "%s" with %j', (text, mention, key) => {
  const token = mention.token ?? '@王五';
  const start = text.indexOf('@');
  expect(check({ text, mentions: [{ ...mention, token, start, end: start + token.length }] })).toBe(
    key,
  );
});

test('knows the service’s refusal for the same reason', () => {
  const context = { requestName: 'im', method: 'POST', url: '/' };
  expect(imMessageSendPolicyErrorKey(new AppBusinessError(40_009, '', context))).toBe(KEY);
  expect(imMessageSendPolicyErrorKey(new AppBusinessError(40_008, '', context))).toBeNull();
  // The code alone isn't enough: the error must be an AppBusinessError.
  expect(imMessageSendPolicyErrorKey({ code: 40_009 })).toBeNull();
});
