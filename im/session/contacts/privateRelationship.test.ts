/*
 * Drives the loader and the send counter against a backend that answers with whatever `served`
 * holds at that moment. `read` forces a request and gives what is left once the answer has been
 * reconciled with the counted sends. The tests share the key 'you' and the counts kept in memory,
 * so the setup before each test makes earlier counts outdated.
 */
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { advanceClock } from '@/platform/clock/clock.node';
import { invalidateNativeImPrivateAccess, privateRelationshipCache } from '../caches/privateCaches';
import { countPrivateSend, loadPrivateRelationship } from './privateRelationship';

const backend = startBackend();
const STRANGER = { canSend: true, remainingMessages: 3 };

let served: object = STRANGER;
// The first request also opens a session, and what is known from before it is gone.
beforeAll(() => loadPrivateRelationship('you', 's1', true));
beforeEach(() => {
  served = STRANGER;
  invalidateNativeImPrivateAccess();
});
for (const version of ['v1', 'v2']) {
  const path = `/wallet-app/${version}/im/social/relationship?socialUid=s1`;
  backend.on(path, () => success({ socialUid: 's1', ...served }));
}

const read = async () => {
  await loadPrivateRelationship('you', 's1', true);
  return left();
};
const left = () => privateRelationshipCache.peek('you')?.remainingMessages;

test('a service that is behind gives back none of the messages that were sent', async () => {
  expect(await read()).toBe(3);
  countPrivateSend('you');
  countPrivateSend('you');
  // The service still says 3 after two counted sends; 3 is more than the remembered 1, so 1
  // stands.
  expect([left(), await read()]).toEqual([1, 1]);
  countPrivateSend('you');
  expect(privateRelationshipCache.peek('you')).toMatchObject({ canSend: false });
  // 0 is not more than the remembered 0: the service has caught up, and its answer stands.
  served = { canSend: true, remainingMessages: 0 };
  expect(await read()).toBe(0);
});

test.each([
  ['the service tells that something has changed', () => invalidateNativeImPrivateAccess()],
  ['some minutes have passed', () => advanceClock(300_000)],
])('an allowance that has been raised counts once %s', async (_name, pass) => {
  await read();
  for (let sent = 0; sent < 3; sent += 1) countPrivateSend('you');
  served = { canSend: true, remainingMessages: 6, following: true };
  expect(await read()).toBe(0);
  // Either way the count of 0 ends, because its revision no longer matches or its time is up, and
  // 6 stands.
  pass();
  expect(await read()).toBe(6);
});

test('friends are never counted, and an answer without a count is refused', async () => {
  served = { canSend: true, friend: true, remainingMessages: -1 };
  await read();
  // A friend's record comes back unchanged, so nothing is counted or written.
  countPrivateSend('you');
  expect(left()).toBe(-1);
  served = { canSend: true };
  await expect(read()).rejects.toThrow('IM_PRIVATE_RELATIONSHIP_INVALID');
});
