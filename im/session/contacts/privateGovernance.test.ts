/*
 * Runs private governance decisions against a simulated messaging service and injects lost
 * requests, lost answers, refusals and delays. Each test meets a new stranger, so no cached record
 * or pending decision carries over, then checks the cached record, the holder's error or the
 * requests that went out. The engine world and the counter of strangers are shared by the whole
 * file.
 */
import '@/tools/standin/startStandinForApp';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { getImPrivateGovernance } from '@/im/requests/privateGovernance';
import { httpRequests } from '@/platform/http/http.node';
import type { Person } from '@/tools/standin/messaging/people/People';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { invalidateNativeImPrivateAccess, privateGovernanceCache } from '../caches/privateCaches';
import { nativeImResourceScope, privateResourceKey } from '../caches/resourceCache';
import { createPrivateGovernance } from './privateGovernance';

const DECISION = '*/private/governance/decision';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let strangers = 0;
beforeAll(async () => {
  world = await startEngineWorld();
  await refreshImCapabilities();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());

/** Somebody writes unasked, and the user opens the chat. */
async function meetStranger() {
  strangers += 1;
  const { people, friend } = world.messaging;
  const stranger: Person = people.add(`Stranger ${strangers}`);
  friend.write('Hello', { as: stranger });
  const key = privateResourceKey(nativeImResourceScope(0, world.userId), stranger.userId);
  const governance = createPrivateGovernance(stranger.userId, key, () => true);
  // `decide` returns at once without a cached record, so the load has to come first.
  await governance.load();
  // Empties the shared log in place, so that the counts below leave out the setup requests.
  httpRequests.splice(0);
  const decisions = () =>
    httpRequests
      .filter(({ url }) => url.endsWith('/governance/decision'))
      .map(({ init }) => JSON.parse(String(init.body)));
  return { stranger, governance, decisions, record: () => privateGovernanceCache.peek(key) };
}

test('a decision whose request was lost is sent again under its id, and bars another one until then', async () => {
  const { governance, decisions, record } = await meetStranger();
  world.faults.add({ path: DECISION, status: 0, times: 1 });
  await governance.decide('allow');
  expect(governance.getRecord().error).toBe('social.privateGovernanceUpdateFailed');
  // Stopped before sending, because the pending decision is a different action; this leaves the
  // log with two requests in all.
  await governance.decide('ignore');
  expect(governance.getRecord().error).toBe('social.privateGovernancePendingRetry');
  await governance.decide('allow');
  expect(record()).toMatchObject({ allowedByMe: true, incomingRequest: false });
  const [first, second, ...others] = decisions();
  // Equality of the whole body includes `requestId` and `expectedVersion`, which the retry takes
  // from the pending decision.
  expect(second).toEqual(first);
  expect(others).toEqual([]);
});

test('a decision whose answer was lost shows what came of it, and the next one goes out', async () => {
  const { governance, record } = await meetStranger();
  world.faults.add({ path: DECISION, loseAnswer: true, times: 1 });
  await governance.decide('allow');
  expect(record()).toMatchObject({ allowedByMe: true });
  // The read-back after the failure brought a newer `permissionVersion`, which clears the pending
  // decision; otherwise `revoke` would stop with the retry error.
  await governance.decide('revoke');
  expect(record()).toMatchObject({ requestStatus: 'revoked' });
});

test('a decision whose answer was lost with all that followed bars nothing once the record is newer', async () => {
  const { governance, record } = await meetStranger();
  world.faults.add({ path: DECISION, loseAnswer: true, times: 1 });
  // Makes the read-back fail as well, so that the cache keeps the old version until the explicit
  // load.
  world.faults.add({ path: '*/private/governance', status: 503, times: 1 });
  await governance.decide('allow');
  await governance.load();
  await governance.decide('revoke');
  expect(record()).toMatchObject({ requestStatus: 'revoked' });
});

test('after a refusal anything can be decided anew', async () => {
  const { governance, decisions, record } = await meetStranger();
  const body = { success: false, error: { code: 40005, message: 'Changed' } };
  world.faults.add({ path: DECISION, status: 409, body, times: 1 });
  await governance.decide('allow');
  await governance.decide('ignore');
  expect(record()).toMatchObject({ requestStatus: 'ignored' });
  expect(new Set(decisions().map(({ requestId }) => requestId)).size).toBe(2);
});

test('an answer never covers what changed while it was on its way', async () => {
  const { stranger, governance, record } = await meetStranger();
  world.faults.add({ path: DECISION, delay: 30, times: 1 });
  const decided = governance.decide('allow');
  // The invalidation at about 10 ms falls inside the 30 ms delay, so the revision differs when the
  // answer arrives and `take` reloads instead of writing it.
  await new Promise((resolve) => setTimeout(resolve, 10));
  invalidateNativeImPrivateAccess();
  await decided;
  expect(record()).toEqual({
    ...(await getImPrivateGovernance(stranger.userId)),
    serverNow: expect.any(String),
  });
  // One read is the reload in `take`, the other is the comparison call just above.
  expect(httpRequests.filter(({ url }) => url.includes('/private/governance?'))).toHaveLength(2);
});
