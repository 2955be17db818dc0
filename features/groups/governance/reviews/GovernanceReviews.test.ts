/*
 * Runs GovernanceReviews against a simulated messaging world and checks what it does when an
 * answer is lost, refused or can't be signed. openCase sets up a group with one takeover case and
 * loads it; the tests then send owner responses through run and look at both the holder's state
 * and the world's own case. The table at the end covers the form rule isReviewComplete by itself.
 */
import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { GovernanceReviews } from './GovernanceReviews';
import { decisionWrite, EMPTY_REVIEW_FORM, isReviewComplete } from './reviewWrites';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
// The tests share one world, so a fault left over from one of them could strike the requests of
// the next.
beforeEach(() => world.faults.clear());

const DECISION = '*/governance/reviews/*';
/**
 * An owner's response has no sign step, so this failure matters only where a test puts it in as
 * sign.
 */
const authorize = () => Promise.reject(new Error('NATIVE_IM_EVM_WALLET_REQUIRED'));
const refresh = () => Promise.resolve();

/** A group of the user's that somebody else wants to take over. */
async function openCase() {
  const { groups, desk, friend, reviews } = world.messaging;
  const group = groups.create(world.person);
  desk.join(friend.person, group);
  const review = reviews.open(friend.person, group, {
    kind: 'lost_owner',
    action: 'transfer_create',
    proposal: {
      requestId: group.id,
      expectedVersion: 1,
      targetUserId: friend.person.userId,
      reason: 'Nobody answers',
      confirmation: '',
    },
  });
  const held = new GovernanceReviews({
    groupId: group.id,
    isCurrent: () => true,
    requireCurrent: () => undefined,
  });
  await held.load();
  const [shown] = held.getState().page?.items ?? [];
  if (!shown) throw new Error('The case is missing');
  const answer = (response: 'refuse' | 'available') => {
    // Each call makes a new request id but keeps the version that was read when the case was
    // loaded.
    const write = decisionWrite(shown, 'owner_respond', response, EMPTY_REVIEW_FORM, authorize);
    if (!write) throw new Error('Owners can always answer');
    return write;
  };
  return { review, held, answer };
}

test('an answer whose outcome is in doubt bars all others, and counts once when it is sent again', async () => {
  const { review, held, answer } = await openCase();
  const refusal = answer('refuse');
  // The refusal gets through, as the status checked below shows, but its sender sees a failure
  // that leaves the outcome open.
  world.faults.add({ path: DECISION, loseAnswer: true, times: 1 });
  await held.run(refusal, refresh);
  expect(held.getState()).toMatchObject({ pending: refusal, busy: false });
  // Returns at once because another write is pending.
  await held.run(answer('available'), refresh);
  expect(review).toMatchObject({ status: 'owner_refused', version: 2 });
  // It has to be the same object, as run compares writes by identity. Its request id is the same
  // too, so the version stays at 2.
  await held.run(refusal, refresh);
  expect(held.getState()).toMatchObject({ pending: null, error: null, busy: false });
  expect(review.version).toBe(2);
});

test('what was refused, or failed before it was sent, leaves the buttons usable', async () => {
  const { review, held, answer } = await openCase();
  await held.run({ ...answer('refuse'), sign: authorize }, refresh);
  expect(held.getState()).toMatchObject({
    pending: null,
    error: 'NATIVE_IM_EVM_WALLET_REQUIRED',
  });
  // Moves the case on behind the holder's back, so that the version in the next answer is
  // outdated.
  review.version += 1;
  await held.run(answer('refuse'), refresh);
  expect(held.getState()).toMatchObject({ pending: null, error: 'GOV_VERSION_CHANGED' });
  expect(review.status).toBe('awaiting_owner');
});

test.each([
  ['a takeover with its reason', { kind: 'lost_owner' }, true],
  [
    'a closure with a blank after the number',
    { officialAction: 'group_close', confirmation: '7 ' },
    false,
  ],
  ['a closure', { officialAction: 'group_close', confirmation: '7' }, true],
  ['a transfer to nobody', { targetUserId: ' ' }, false],
  ['a reason of one letter', { targetUserId: 'u1', reason: ' a ' }, false],
] as const)('%s can be handed in or not', (_, changes, isComplete) => {
  const form = { ...EMPTY_REVIEW_FORM, reason: 'Lost', evidence: 'T-1' };
  expect(isReviewComplete({ ...form, kind: 'official_change', ...changes }, '7')).toBe(isComplete);
});
