/*
 * Runs the governance requests against a simulated messaging service, with a real wallet in a test
 * database to do the signing. One world and one signing context are set up for all tests, so
 * groups and enrolments made in one test are still there in the next; only injected faults are
 * cleared in between. The tests cover the signed text, closing and restoring a group, refusals
 * before sending, reviews of a lost owner, and enrolment when answers go missing.
 */
import '@/tools/standin/startStandinForApp';
import { createHash } from 'node:crypto';
import { Network, WalletType } from '@/config/network';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import {
  getImGovernanceDeviceAuthorization,
  verifyImGovernanceDeviceAuthorization,
} from './deviceAuthorization';
import {
  findImGovernanceRequest,
  getImGroupGovernance,
  mutateImGroupGovernance,
} from './governance';
import {
  type ImGovernanceSigningContext,
  imGovernanceParametersHash,
  requestImGovernanceAuthorization,
} from './governanceChallenges';
import {
  createImGovernanceReview,
  decideImGovernanceReview,
  listImGovernanceReviews,
} from './governanceReviews';

/**
 * Locks the wallet and later opens it for signing, so both uses must share one value.
 */
const PIN = '123456';
const DAY = 24 * 3_600_000;
/**
 * Matches the last step of enrolment, so faults leave the challenge and the status request alone.
 */
const VERIFY = '*/security/device/verify';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let context: ImGovernanceSigningContext;

beforeAll(async () => {
  // The database has to be emptied before the wallet is made, since the account is later read as
  // the first row of its table.
  await resetDatabase();
  world = await startEngineWorld();
  await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    privateKeyNetwork: Network.BSC,
    security: { type: 'pin', pin: PIN },
  });
  const account = await db.select().from(walletAccounts).get();
  if (!account) throw new Error('No account');
  // The service has to know the address as this person's before it can be asked for challenges to
  // sign.
  world.messaging.identities.addWallet(world.person, {
    namespace: 'evm',
    address: account.address,
  });
  context = {
    accountId: account.id,
    walletId: account.wallet_id,
    expectedAddress: account.address,
    authentication: { kind: 'pin', credential: PIN },
    // Never throws, so no request in these tests is dropped as out of date.
    requireCurrent: () => {},
  };
});
afterAll(() => world.end());
// A fault that a test added but never used up would otherwise hit the next one.
beforeEach(() => world.faults.clear());

test('what is signed for stands in a text that both sides write alike', () => {
  // The changes are spread last, so each case below alters one field of the same valid input.
  const hash = (changes: object = {}) =>
    imGovernanceParametersHash('g1', 'group_close', {
      requestId: 'r1',
      expectedVersion: 3,
      reason: 'a<b',
      confirmation: '123',
      ...changes,
    });
  // The expected text fixes the order of the fields, writes "<" as an escape and holds an empty
  // `targetUserId` although the input has none. `String.raw` keeps the backslash, which is part of
  // what gets hashed.
  const text = String.raw`{"groupId":"g1","action":"group_close","requestId":"r1","expectedVersion":3,"targetUserId":"","reason":"a\u003cb","confirmation":"123"}`;
  expect(hash()).toBe(createHash('sha256').update(text).digest('hex'));
  // Leaving the target out and giving it as empty text must come to the same hash.
  expect(hash({ targetUserId: '' })).toBe(hash());
  // Half of a surrogate pair has no form in UTF-8, so it is refused instead of hashed.
  expect(() => hash({ reason: '\ud83c' })).toThrow('IM_GOVERNANCE_PARAMETERS_INVALID');
  expect(() => hash({ expectedVersion: -1 })).toThrow('IM_GOVERNANCE_VERSION_INVALID');
});

test('a wallet whose address is written otherwise isn’t asked for', async () => {
  // Repeating two hex digits 32 times gives 64, the length of a SHA-256 hash, so the address is
  // the odd part of this request.
  const request = { objectId: 'g1', action: 'group_restore', parametersHash: 'a1'.repeat(32) };
  const expectedAddress = context.expectedAddress.replace('0x', '0X');
  const asked = requestImGovernanceAuthorization(request, { ...context, expectedAddress });
  await expect(asked).rejects.toThrow('IM_GOVERNANCE_PARAMETERS_INVALID');
});

test('a closed group comes back by a signature, and the change is found by its id', async () => {
  const { groups, governance } = world.messaging;
  const group = groups.create(world.person, { name: 'Readers' });
  const plan = { requestId: 'c1', expectedVersion: 1, reason: '', confirmation: group.number };
  governance.planClosure(world.person, group, plan);
  // The planned closure takes effect only with time; after a day the group counts as closed.
  governance.pass(DAY);
  // The version is read afresh, as the restore has to name the one the closed group has now.
  const { version, lifecycle } = await getImGroupGovernance(group.id);
  expect(lifecycle).toBe('closed');

  const input = { requestId: 'c2', expectedVersion: version };
  // The same input is hashed here and sent below, so what was signed is what gets carried out.
  const parametersHash = imGovernanceParametersHash(group.id, 'group_restore', input);
  const request = { objectId: group.id, action: 'group_restore', parametersHash };
  const proof = await requestImGovernanceAuthorization(request, context);
  const restored = await mutateImGroupGovernance(group.id, 'group_restore', { ...input, proof });
  expect(restored).toMatchObject({ kind: 'group_restore', status: 'completed' });
  // Looking the change up by its request id must give the very operation that the change returned.
  expect(await findImGovernanceRequest(group.id, 'c2')).toEqual(restored);
  expect(await getImGroupGovernance(group.id)).toMatchObject({ lifecycle: 'active' });
});

test('what this build doesn’t offer, or names nothing, is never sent', async () => {
  const input = { requestId: 'r1', expectedVersion: 1 };
  const close = mutateImGroupGovernance('g1', 'group_close', input);
  await expect(close).rejects.toThrow('GOV_FEATURE_DISABLED');
  // Passes the feature check but has no operation id; the empty default is refused while the path
  // is built.
  const cancel = mutateImGroupGovernance('g1', 'cancel', input);
  await expect(cancel).rejects.toThrow('GOV_INVALID_OBJECT');
});

test('an owner who is thought to be lost answers in every build; nobody asks in this one', async () => {
  const { friend, groups, desk, governance, reviews } = world.messaging;
  const group = groups.create(world.person, { name: 'Singers' });
  desk.join(friend.person, group);
  governance.takesPlans = true;
  const targetUserId = friend.person.userId;
  const mutation = {
    requestId: 'l1',
    expectedVersion: 1,
    targetUserId,
    reason: 'Gone',
    confirmation: '',
  };
  const wish = { kind: 'lost_owner', action: 'transfer_create' } as const;
  // Opened on the service's side, since this build refuses to ask for such a review, as the end of
  // the test shows.
  reviews.open(friend.person, group, { ...wish, proposal: mutation });

  const [review] = (await listImGovernanceReviews(group.id)).items;
  if (!review) throw new Error('No review');
  const { caseId, version: expectedVersion } = review;
  const answer = { requestId: 'l2', expectedVersion, reason: '', evidenceRef: 'letter' };
  const here = { ...answer, action: 'owner_respond', response: 'available' } as const;
  // The owner's answer that they are available ends the review as rejected.
  expect(await decideImGovernanceReview(caseId, here)).toMatchObject({ status: 'rejected' });
  const asked = createImGovernanceReview(group.id, { ...wish, evidenceRef: 'letter', mutation });
  await expect(asked).rejects.toThrow('GOV_FEATURE_DISABLED');
});

test('a phone whose enrolment got lost isn’t taken for one that is enrolled, and the other way round', async () => {
  const enrol = () => verifyImGovernanceDeviceAuthorization(context);
  expect(await getImGovernanceDeviceAuthorization(context)).toMatchObject({ canVerify: true });
  // No answer comes and the phone isn't enrolled, so reading back can't confirm anything.
  world.faults.add({ path: VERIFY, status: 0, times: 1 });
  await expect(enrol()).rejects.toThrow('IM_GOVERNANCE_DEVICE_VERIFICATION_RESULT_UNKNOWN');
  // The code 40001 differs from the status 403, which marks it as the service's own refusal; its
  // message reaches the caller unchanged.
  const refusal = { success: false, error: { code: 40001, message: 'Refused' } };
  world.faults.add({ path: VERIFY, status: 403, body: refusal, times: 1 });
  await expect(enrol()).rejects.toThrow('Refused');
  // Without a body the code equals the status, yet this 403 still counts as a definite refusal and
  // isn't read back.
  world.faults.add({ path: VERIFY, status: 403, times: 1 });
  await expect(enrol()).rejects.toMatchObject({ code: 403 });
  // Here the enrolment goes through and only its answer is lost, so the read-back finds the phone
  // trusted.
  world.faults.add({ path: VERIFY, loseAnswer: true, times: 1 });
  expect(await enrol()).toMatchObject({ state: 'trusted' });
});
