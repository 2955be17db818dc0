/*
 * Drives the holder of a group's governance state against a simulated service, mostly by
 * cancelling a planned closure. Faults lose requests or answers on the way, and the tests then
 * compare what the holder's record says with what really happened to the plan. Holders are opened
 * through one helper that starts their watch and waits for the first state. The tests share one
 * service and one list of sent requests, so each works on a new group.
 */
import '@/tools/standin/startStandinForApp';
import { privateKeyToAccount } from 'viem/accounts';
import type { ImGovernanceMutationInput } from '@/im/model/groups/governanceRecords';
import { toRecord } from '@/im/requests/answers';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { imGovernanceParametersHash } from '@/im/requests/groups/governanceChallenges';
import { imRequest } from '@/im/requests/imRequest';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests } from '@/platform/http/http.node';
import type { Fault } from '@/tools/standin/faults';
import { HOUR } from '@/tools/standin/messaging/governance/GroupLife';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { isGovernanceActionOpen } from './governance/governanceRecord';
import { groupMembershipScope } from './groupChanges';
import { createGroupGovernance } from './groupGovernance';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
/**
 * Stands for the user still being on the page; a test sets it to false to leave, and it is set
 * back before each test.
 */
let isCurrent = true;
const ends: (() => void)[] = [];

beforeAll(async () => {
  world = await startEngineWorld();
  await refreshImCapabilities();
});
afterAll(() => world.end());
beforeEach(() => {
  isCurrent = true;
});
afterEach(() => {
  world.faults.clear();
  // splice empties the list as it hands it over, so no watch is ended a second time after a later
  // test.
  for (const end of ends.splice(0)) end();
});

const LOOK_UP = '*/governance-operations/by-request/*';
const CANCEL = '*/governance-operations/*/cancel';
const READ = '*/governance';

/** A group that its owner, the user, is about to close. */
function planClosure() {
  const { groups, governance } = world.messaging;
  const group = groups.create(world.person, { name: 'Readers' });
  const wish = {
    requestId: group.id,
    expectedVersion: 1,
    reason: 'Over',
    confirmation: group.number,
  };
  // The plan is the service's own record, so its status and version show what the service did,
  // whatever the holder believes.
  return { group, plan: governance.planClosure(world.person, group, wish) };
}

async function open(groupId: string, isManager = true, isHere = () => isCurrent) {
  const holder = createGroupGovernance({
    groupId,
    membershipScope: groupMembershipScope(0, world.userId, groupId),
    isCurrent: isHere,
    isManager,
    isConnected: () => true,
  });
  ends.push(holder.watch());
  // Until the first state is held there is no operation whose version a cancellation could name.
  await world.until(() => holder.getRecord().held);
  // The version is taken at the moment of the press, so a cancellation after a reload names the
  // version just read.
  const cancel = () =>
    holder.submit({
      action: 'cancel',
      expectedVersion: holder.getRecord().held?.state.operation?.version,
    });
  return { ...holder, cancel };
}

const countCalls = (path: string) => httpRequests.filter(({ url }) => url.endsWith(path)).length;

test('a plan is cancelled, once, however often the button is pressed', async () => {
  const { group, plan } = planClosure();
  const { cancel, getRecord } = await open(group.id);
  // The second press comes while the first is still being written and is turned away. Version 2,
  // up from 1, shows that the service cancelled once.
  expect(await Promise.all([cancel(), cancel()])).toEqual([true, false]);
  expect(plan).toMatchObject({ status: 'cancelled', version: 2 });
  expect(getRecord()).toMatchObject({ error: null, pending: null, writing: false });
  expect(getRecord().held?.state.lifecycle).toBe('active');
});

// The last value of each row tells whether the press itself learns that the plan was cancelled. A
// lost answer can still be made good by looking the request up, unless that fails too.
test.each<[string, Fault[], boolean]>([
  ['its answer is lost', [{ path: CANCEL, loseAnswer: true }], true],
  ['the service is overwhelmed after it', [{ path: CANCEL, loseAnswer: true, status: 503 }], true],
  ['the request is lost', [{ path: CANCEL, status: 0 }], false],
  ['the service has no time for it', [{ path: CANCEL, status: 408 }], false],
  [
    'the connection breaks for a while',
    [
      { path: CANCEL, loseAnswer: true },
      { path: LOOK_UP, status: 0 },
      { path: READ, status: 0 },
    ],
    false,
  ],
  [
    'the connection breaks before it',
    [
      { path: CANCEL, status: 0 },
      { path: LOOK_UP, status: 0 },
    ],
    false,
  ],
])('a cancellation is done once, or can be tried again, when %s', async (_, faults, isKnown) => {
  const { group, plan } = planClosure();
  const { cancel, getRecord, resolvePending, reload } = await open(group.id);
  // Each fault strikes once, so the later attempts in the same test get through.
  for (const fault of faults) world.faults.add({ ...fault, times: 1 });
  expect(await cancel()).toBe(isKnown);
  if (!isKnown) {
    expect(getRecord()).toMatchObject({ uncertain: true, writing: false });
    // While the outcome is open another press must not send a second cancellation; the pending one
    // has to be resolved first.
    expect(await cancel()).toBe(false);
    advanceClock(15_000);
    expect(await resolvePending()).toBe(true);
  }
  await reload();
  expect(getRecord()).toMatchObject({ uncertain: false, pending: null, error: null });
  // In some rows the request never reached the service, so the plan still stands and the button
  // has to work again. In the others a second press would have nothing to cancel.
  if (plan.status !== 'cancelled') expect(await cancel()).toBe(true);
  expect(plan).toMatchObject({ status: 'cancelled', version: 2 });
});

test('a change whose page was left shows at once on the page that follows', async () => {
  const { group, plan } = planClosure();
  let isLeft = false;
  const { cancel } = await open(group.id, true, () => !isLeft);
  const { getRecord } = await open(group.id);
  // The delay keeps the answer away long enough for the page to be left while the request is under
  // way.
  world.faults.add({ path: CANCEL, delay: 50, times: 1 });
  const cancelled = cancel();
  // Leaving before the request is sent would be another case, in which nothing goes out at all.
  await world.until(() => httpRequests.at(-1)?.url.endsWith('/cancel'));
  isLeft = true;
  await cancelled;
  expect(plan.status).toBe('cancelled');
  // The second holder is not told to reload; its watch hears of the late change and reads the
  // state again.
  await world.until(() => getRecord().held?.state.lifecycle === 'active');
});

test('what the service refuses is told, and the next read opens the buttons again', async () => {
  const { group } = planClosure();
  const { submit, reload, getRecord } = await open(group.id);
  // The plan is at version 1, so 9 is refused. A refusal is a definite answer, which is why
  // nothing stays pending or uncertain.
  expect(await submit({ action: 'cancel', expectedVersion: 9 })).toBe(false);
  expect(getRecord()).toMatchObject({
    pending: null,
    uncertain: false,
    error: 'GOV_VERSION_CHANGED',
  });
  await reload();
  expect(isGovernanceActionOpen(getRecord(), 'cancel')).toBe(true);
});

test('nothing is sent for a signature that was refused, or that came after the user had left', async () => {
  const { group } = planClosure();
  const { submit, getRecord, reload } = await open(group.id);
  // The list of requests grows over the whole file, so only the difference from this count says
  // anything.
  const calls = countCalls('/cancel');
  const refuse = () => Promise.reject(new Error('NATIVE_IM_AUTH_CANCELLED'));
  expect(await submit({ action: 'cancel', supplyProof: refuse })).toBe(false);
  expect(getRecord()).toMatchObject({ error: 'NATIVE_IM_AUTH_CANCELLED', pending: null });
  await reload();
  // The proof itself succeeds, but the user is gone by the time it arrives, so the holder has to
  // look again before it sends.
  const leave = async () => {
    isCurrent = false;
    return { challengeId: 'c', signature: 's' };
  };
  expect(await submit({ action: 'cancel', supplyProof: leave })).toBe(false);
  expect(countCalls('/cancel')).toBe(calls);
});

test('a chat reads a group once a minute, and anew when the group tells of a change', async () => {
  const { group, plan } = planClosure();
  await open(group.id);
  const reads = countCalls(`${group.id}/governance`);
  const { getRecord, outdate } = await open(group.id, false);
  // The state read for the first holder is still cached, so the second one opens without a
  // request.
  expect(countCalls(`${group.id}/governance`)).toBe(reads);
  // Cancelled directly at the service, so the app learns of it only through the news below.
  world.messaging.governance.cancel(world.person, plan, plan.version);
  // It drops the cached state and plans a read. No news came before, so the wait is 0 and not the
  // one second kept between bursts.
  outdate();
  await world.until(() => getRecord().held?.state.lifecycle === 'active');
});

test('a restoration that takes its time leaves the button for another signature open', async () => {
  const { governance, identities } = world.messaging;
  const wallet = privateKeyToAccount(`0x${'7'.repeat(64)}`);
  identities.addWallet(world.person, { namespace: 'evm', address: wallet.address });
  const { group } = planClosure();
  // The day passes before the group is opened here, so the holder's first read already shows the
  // state from which a restoration can start.
  governance.pass(24 * HOUR);
  governance.holdsRestores = true;
  const { submit, getRecord, reload } = await open(group.id);
  const supplyProof = async (input: ImGovernanceMutationInput) => {
    // The hash ties the signature to this group, this action and this very input; the service is
    // given it when asked for the message to sign.
    const parametersHash = imGovernanceParametersHash(group.id, 'group_restore', input);
    const json = {
      objectId: group.id,
      action: 'group_restore',
      parametersHash,
      signingAddress: wallet.address.toLowerCase(),
    };
    const path = 'wallet-app/v1/im/governance/security/challenges';
    const { challengeId, message } = toRecord(await imRequest(path, { method: 'POST', json }));
    const signature = await wallet.signMessage({ message: String(message) });
    return { challengeId: String(challengeId), signature };
  };
  expect(await submit({ action: 'group_restore', supplyProof })).toBe(true);
  expect(getRecord()).toMatchObject({ lastOperation: { status: 'provider_pending' } });
  // The service changes its state without telling the holder, so a reload has to follow before the
  // button can open.
  governance.askForSignature(group);
  await reload();
  expect(isGovernanceActionOpen(getRecord(), 'provider_finalization_reauthorize')).toBe(true);
  // The restoration is still under way, so it must not be started a second time while the new
  // signature is awaited.
  expect(isGovernanceActionOpen(getRecord(), 'group_restore')).toBe(false);
});
