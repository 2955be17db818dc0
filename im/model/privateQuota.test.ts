/*
 * Checks how a relationship is sorted into a quota state, and how a sent message lowers what is
 * left. Cases lay their change over a stranger, so a row names just the fields that matter.
 */
import { consumeNativeImPrivateQuota, nativeImPrivateQuotaState } from './privateQuota';

const STRANGER = {
  blocked: false,
  following: false,
  follower: false,
  friend: false,
  canSend: false,
  remainingMessages: 0,
};

test.each([
  [{ blocked: true, canSend: true }, 'blocked'],
  [{ canSend: true, remainingMessages: -1 }, 'friend'],
  [{ canSend: true, remainingMessages: 1 }, 'available'],
  [{ follower: true }, 'exhausted'],
  [{}, 'unfollowed'],
])('%j is %s', (change, state) => {
  expect(nativeImPrivateQuotaState({ ...STRANGER, ...change })).toBe(state);
});

test('each message uses up one, until none is left', () => {
  const two = { ...STRANGER, canSend: true, remainingMessages: 2 };
  const one = consumeNativeImPrivateQuota(two);
  expect(one).toEqual({ ...two, remainingMessages: 1 });
  // Going from 1 to 0 also clears canSend, which gives the stranger again.
  expect(consumeNativeImPrivateQuota(one)).toEqual(STRANGER);
  const friend = { ...two, remainingMessages: -1 };
  // A negative count is enough to be unlimited, even with the friend flag false; toBe asks for the
  // very same object.
  expect(consumeNativeImPrivateQuota(friend)).toBe(friend);
});
