/*
 * Tests the pending record store through the red packet drafts, on key-value storage that is reset
 * before each test. One test saves rival drafts at once and removes them by request id; the other
 * plants texts that fail to parse and expects the scope to be free again.
 */
import { keyValue } from '@/platform/key-value/keyValue';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { redPacketDrafts } from './redPacketDrafts';

const draftOf = (requestId: string) => ({
  input: {
    requestId,
    asset: 'USDT',
    conversationType: 'group',
    targetId: 'g1',
    mode: 'equal',
    claimPolicy: 'open',
    amount: '1',
    count: 1,
    blessing: '',
  } as const,
});
const [FIRST, SECOND] = [draftOf('1'.repeat(16)), draftOf('2'.repeat(16))];
/**
 * The prefix of the drafts followed by the URI-encoded scope: `["me"]` becomes `%5B%22me%22%5D`.
 */
const KEY = 'zant.im.red-packet.pending.v1:%5B%22me%22%5D';
const ME = '["me"]';

beforeEach(resetKeyValue);

test('of two requests at once one is kept, until its own end', async () => {
  const [first, second] = await Promise.allSettled([
    redPacketDrafts.save(ME, FIRST),
    redPacketDrafts.save(ME, SECOND),
    redPacketDrafts.save('["you"]', SECOND),
  ]);
  expect(first.status).toBe('fulfilled');
  expect(second).toMatchObject({ reason: { message: 'RED_PACKET_PENDING_REQUEST_EXISTS' } });
  // The kept draft has the id of sixteen ones, so removing the id of sixteen twos must leave it.
  await redPacketDrafts.remove(ME, SECOND.input.requestId);
  expect(await redPacketDrafts.load(ME)).toEqual(FIRST);
  await redPacketDrafts.remove(ME, FIRST.input.requestId);
  expect(keyValue.get(KEY)).toBeNull();
});

test.each([
  ['text', '{'],
  ['record', JSON.stringify({ input: { ...FIRST.input, count: 0 } })],
  ['record with a password', JSON.stringify({ input: { ...FIRST.input, password: 'moon' } })],
])('an unreadable %s doesn’t close the chat’s packets', async (_case, text) => {
  keyValue.set(KEY, text);
  expect(await redPacketDrafts.load(ME)).toBeNull();
  await expect(redPacketDrafts.save(ME, SECOND)).resolves.toEqual(SECOND);
});
