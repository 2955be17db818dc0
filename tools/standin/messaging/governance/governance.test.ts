/*
 * Drives governance through the app's own request functions against a running engine world and
 * checks what the app reads back. Both tests share one world and one person, whose wallet is added
 * beforehand, so what the first leaves behind is there for the second. Accepting an offer and
 * planning a closure are called on `governance` directly, and `pass` takes the place of a day's
 * wait.
 */
import '../../startStandinForApp';
import { privateKeyToAccount } from 'viem/accounts';
import {
  getImGroupGovernance,
  listImClosedGroups,
  listImGovernanceCandidates,
  listImGovernanceNotifications,
} from '@/im/requests/groups/governance';
import { imRequest } from '@/im/requests/imRequest';
import { startEngineWorld } from '../testing/startEngineWorld';
import { hashParameters } from './GovernanceProofs';
import { HOUR } from './GroupLife';

const ROOT = 'wallet-app/v1/im';
/**
 * A fixed key, so the address is the same in each run.
 */
const wallet = privateKeyToAccount(`0x${'7'.repeat(64)}`);
let world: Awaited<ReturnType<typeof startEngineWorld>>;

beforeAll(async () => {
  world = await startEngineWorld();
  const { identities } = world.messaging;
  identities.addWallet(world.person, { namespace: 'evm', address: wallet.address });
});
afterAll(() => world.end());

const post = (path: string, json: object) => imRequest(`${ROOT}/${path}`, { method: 'POST', json });

/**
 * The hash covers the object, the action and the input, so `input` has to be just what the request
 * later sends beside its proof.
 */
async function sign(objectId: string, action: string, input: Record<string, unknown>) {
  const parametersHash = hashParameters(objectId, action, input);
  // viem writes addresses in mixed case, while the challenge is asked for in lower case.
  const signingAddress = wallet.address.toLowerCase();
  const asked = { objectId, action, parametersHash, signingAddress };
  const challenge = (await post('governance/security/challenges', asked)) as {
    challengeId: string;
    message: string;
  };
  const signature = await wallet.signMessage({ message: challenge.message });
  return { challengeId: challenge.challengeId, signature };
}

test('a group changes hands once its new owner agrees and a day has passed; a signature fits one change', async () => {
  const { groups, desk, friend, governance } = world.messaging;
  const group = groups.create(world.person, { name: 'Hikers' });
  desk.join(friend.person, group);
  desk.setRole(world.person, group, friend.person, 'admin', ['members']);
  expect((await listImGovernanceCandidates(group.id, 'me')).items).toMatchObject([
    { userId: friend.person.userId, eligible: true },
  ]);

  const { version } = await getImGroupGovernance(group.id);
  const input = {
    requestId: 'r1',
    expectedVersion: version,
    targetUserId: friend.person.userId,
  };
  const transfers = `groups/${group.id}/ownership-transfers`;
  // Signed for another target than the request names, so the hashes differ. The refused try must
  // also leave the group's version alone, as the next request still sends the one read above.
  const stolen = await sign(group.id, 'transfer_create', { ...input, targetUserId: 'somebody' });
  await expect(post(transfers, { ...input, proof: stolen })).rejects.toThrow('GOV_PROOF_INVALID');
  const proof = await sign(group.id, 'transfer_create', input);
  await post(transfers, { ...input, proof });

  const offer = governance.findRequest('r1');
  // Acceptance starts the day of waiting, so the group still has its old owner here.
  governance.accept(friend.person, offer, offer.version);
  expect(await getImGroupGovernance(group.id)).toMatchObject({
    operation: { status: 'scheduled' },
    capabilities: { canCancel: true, canTransfer: false },
  });
  // Exactly the time a plan can be undone; `settle` counts a plan as due at that very moment.
  governance.pass(24 * HOUR);
  expect(group.requireMember(friend.person.userId).role).toBe('owner');
  // The newest comes first. `toMatchObject` also compares the length of arrays, so these three
  // have to be the whole list.
  expect((await listImGovernanceNotifications()).items).toMatchObject([
    { event: { kind: 'ownership_transfer_completed' } },
    { event: { kind: 'ownership_transfer_scheduled' } },
    { event: { kind: 'ownership_transfer_awaiting_acceptance' } },
  ]);
});

test('a closed group is silent, can be read, and comes back', async () => {
  const { groups, governance } = world.messaging;
  const group = groups.create(world.person, { name: 'Readers' });
  governance.planClosure(world.person, group, {
    requestId: 'c1',
    expectedVersion: 1,
    reason: 'Nobody reads',
    confirmation: group.number,
  });
  governance.pass(24 * HOUR);
  expect(group.canWrite(world.userId, 0)).toBe(false);
  const closed = await listImClosedGroups();
  expect(closed.items).toMatchObject([{ groupId: group.id, lifecycle: 'closed' }]);
  // A new life is at version 1; planning the closure and closing raise it to 3. The restoration
  // has to send that later version, so it is taken from the list.
  const input = { requestId: 'c2', expectedVersion: closed.items[0]?.version };
  const proof = await sign(group.id, 'group_restore', input);
  await post(`groups/${group.id}/restore`, { ...input, proof });
  // `holdsRestores` is false by default, so the group reopens within the request and no time has
  // to pass.
  expect(group.canWrite(world.userId, 0)).toBe(true);
  expect(await getImGroupGovernance(group.id)).toMatchObject({ lifecycle: 'active' });
});
