/*
 * Checks the rules for holding and resending community messages against small hand-made lists.
 * Messages built by `say` go through `mergeCommunityMessages`, and their ids or the list's length
 * tell what was kept. The decoder of pending messages is given one sound record, then variants of
 * it.
 */
import {
  type CommunityMessage,
  compareSequence,
  decodePendingCommunityMessage,
  mergeCommunityMessages,
} from './communityMessages';

const say = (sequence: number | string, changes: Partial<CommunityMessage> = {}) => ({
  targetId: 't1',
  conversationType: 'CHANNEL',
  messageId: `m${sequence}`,
  clientMessageId: `c${sequence}`,
  senderId: 'u1',
  sequence: String(sequence),
  content: { content: 'Hi' },
  ...changes,
});
const idsOf = (messages: readonly CommunityMessage[] | null) =>
  messages?.map(({ messageId }) => messageId);

test('places are told apart beyond what a number holds, and nothing else is taken for one', () => {
  expect(compareSequence('10', '9')).toBeGreaterThan(0);
  // As numbers both would round to the same value and compare as equal; as text of equal length
  // they differ in the last digit.
  expect(compareSequence('18446744073709551614', '18446744073709551615')).toBeLessThan(0);
  for (const odd of ['01', '', '1.5', '-1']) {
    expect(() => compareSequence(odd, '1')).toThrow('IM_TRANSPORT_INVALID_SEQUENCE');
  }
});

test('what was removed stays removed, what was cleared stays away, and the newest comes first', () => {
  const held = [say(3, { recalled: true, content: {} }), say(2), say(1)];
  // Message 1 falls away because it stands at the clear mark itself, and 10 comes before 3, as
  // plain text order wouldn't have it.
  const merged = mergeCommunityMessages(held, [say(3), say(10), say(2, { senderId: 'u2' })], '1');
  expect(idsOf(merged)).toEqual(['m10', 'm3', 'm2']);
  expect(merged?.[1]).toMatchObject({ recalled: true });
  expect(merged?.[2]).toMatchObject({ senderId: 'u2' });
});

test('a list takes 200 messages, and less of large ones', () => {
  const many = Array.from({ length: 201 }, (_, index) => say(index + 1));
  expect(mergeCommunityMessages(many.slice(1), [], '0')).toHaveLength(200);
  expect(mergeCommunityMessages(many.slice(1), many.slice(0, 1), '0')).toBeNull();
  // 90 messages are well below 200, so only size can refuse them: 90 × (60,000 + 768) is over
  // 4,194,304, while 60 × 60,768 = 3,646,080 fits.
  const large = many.slice(0, 90).map((message) => ({
    ...message,
    content: { content: 'x'.repeat(60_000) },
  }));
  expect(mergeCommunityMessages(large.slice(0, 60), [], '0')).toHaveLength(60);
  expect(mergeCommunityMessages(large, [], '0')).toBeNull();
});

test('only what this app may have stored is sent again', () => {
  const payload = { objectName: 'RC:TxtMsg', content: { content: 'Hi' } };
  const mention = { token: '@Mei', start: 0, end: 4, userId: 'u2' };
  // The default id has 8 characters, the fewest that are accepted; 65 is one too many.
  const read = (changes: object, id = 'abcdefgh') =>
    decodePendingCommunityMessage({ id, payload: { ...payload, ...changes } });
  expect(read({})).toEqual({ id: 'abcdefgh', payload });
  expect(read({ selectedDraftMentions: [mention] })?.payload.selectedDraftMentions).toEqual([
    mention,
  ]);
  const damages: [object, string?][] = [
    [{ objectName: 'RC:VcMsg' }],
    [{ content: [] }],
    [{ selectedDraftMentions: [{ ...mention, start: 0.5 }] }],
    [{}, 'x'.repeat(65)],
  ];
  for (const [changes, id] of damages) {
    expect(() => read(changes, id)).toThrow('COMMUNITY_PENDING_CORRUPT');
  }
});
