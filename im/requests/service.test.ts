import '../../tools/standin/startStandinForApp';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { advanceClock } from '@/platform/clock/clock.node';
import { fileContents } from '@/platform/files/files.node';
import type { Standin } from '../../tools/standin/startStandin';
import { startStandinForApp } from '../../tools/standin/startStandinForApp';
import { getImBootstrap, getImSession } from './bootstrap';
import { createImGroup, listImGroups } from './groups/groups';
import { uploadImProfileAvatar } from './profiles';
import { newImRequestId } from './requestId';
import { setImRequestIdentity } from './requestIdentity';
import { resolveImQrUser } from './resolveImQrUser';

let standin: Standin;
// The order matters: the identity needs both the session and the uid that the bootstrap tells. A
// missing uid becomes null, meaning that nobody can message, rather than undefined, which stands
// for not yet known.
beforeAll(async () => {
  standin = await startStandinForApp();
  const session = await ensureWalletCoreSessionScope();
  const { socialUid = null } = await getImBootstrap();
  setImRequestIdentity(socialUid, session);
});
afterAll(() => standin.close());

test('a session brings the lease of the realtime connection', async () => {
  const { payload, transportError } = await getImSession();
  expect(transportError).toBeUndefined();
  expect(payload).toMatchObject({
    userId: standin.messaging.people.latest?.userId,
    transport: { userId: payload.userId, token: payload.token },
  });
});

// The same `group`, with its one `requestId`, goes out twice. The fault takes away the first
// answer only, so the second call succeeds, and the list must then hold one group, not two.
test('a group whose answer got lost is there once, however often it is asked for', async () => {
  const group = { name: ' Climbing ', requestId: newImRequestId() };
  const path = '/wallet-app/v2/im/groups';
  standin.faults.add({ path, method: 'POST', loseAnswer: true, times: 1 });
  await expect(createImGroup(group)).rejects.toThrow('Network request failed');
  const created = await createImGroup(group);
  expect(await listImGroups()).toEqual([created.group]);
  expect(created.group).toMatchObject({ name: 'Climbing' });
});

test('a picture arrives as it is', async () => {
  fileContents.set('file:///cache/me.png', new Uint8Array([137, 80, 78, 71]));
  const { portraitUri } = await uploadImProfileAvatar('file:///cache/me.png', 'image/png');
  expect(portraitUri).toBe(standin.messaging.people.latest?.portraitUri);
});

test('a scanned code leads to its person, also when the guess was wrong', async () => {
  const { userId, publicUid } = standin.messaging.friend.person;
  const scope = { requireCurrent: () => undefined };
  // The user's own id serves as the wrong guess: its profile doesn't carry the scanned code, so
  // the look-up has to decide.
  const ownId = standin.messaging.people.latest?.userId;
  expect(await resolveImQrUser(publicUid, scope, ownId)).toBe(userId);
  await expect(resolveImQrUser('P00000000', scope)).rejects.toThrow();
});

test('a phone whose clock is ten minutes fast can message', async () => {
  advanceClock(600_000);
  expect(await listImGroups()).toHaveLength(1);
});
