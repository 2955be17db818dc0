import { clearSession } from '@/api/wallet-core/session';
import { WalletType } from '@/config/network';
import { createImIdentityScope } from '@/im/requests/identity';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import type { ImIdentitySelection } from './candidates';
import { setNativeImWalletPreparation } from './preparation';
import { IDENTITY_PATH, PIN, startIdentityWorld, until } from './testing/identityWorld';
import { createNativeImWalletIdentity, type NativeImWalletIdentity } from './walletIdentity';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
let holder: NativeImWalletIdentity;
let end: () => void;
/** The status at each change, with the uid under which requests went out at that moment. */
let heard: (readonly [string, string | null | undefined])[];

beforeEach(async () => {
  world = await startIdentityWorld();
  holder = createNativeImWalletIdentity();
  heard = [];
  holder.state.subscribe(({ status }) =>
    heard.push([status, getImRequestIdentitySnapshot().uid] as const),
  );
  end = holder.start();
});
afterEach(async () => {
  end();
  await world.standin.close();
});

const read = () => holder.state.getState();
const select = (selection: ImIdentitySelection, connectDevice = true) =>
  holder.select({ ...selection, connectDevice });
const reach = (status: string) => until(() => read().status === status);

async function prove(pin = PIN): Promise<void> {
  holder.requestVerification();
  await until(() => read().credentialModalOpen);
  await holder.submitCredential(pin);
}

async function signIn(selection: ImIdentitySelection): Promise<void> {
  select(selection);
  await reach('ownership-required');
  await prove();
}

test('a wallet proves itself by the right PIN, and the requests are its own before anybody hears', async () => {
  select(world.first);
  expect(read()).toMatchObject({ status: 'resolving', identity: null });
  await reach('ownership-required');
  await prove('000000');
  expect(read()).toMatchObject({
    credentialErrorCode: 'invalid-credential',
    credentialModalOpen: true,
    status: 'ownership-required',
  });
  await holder.submitCredential(PIN);
  const uid = world.ownerOf(world.first);
  expect(read()).toMatchObject({ status: 'ready', credentialModalOpen: false });
  expect(read().cacheScope?.accountId).toContain(`:${uid}`);
  for (const [status, heardUid] of heard) expect(heardUid).toBe(status === 'ready' ? uid : null);
});

test.each(['/wallet-app/v1/wallets', `${IDENTITY_PATH}/challenge`, `${IDENTITY_PATH}/complete`])(
  'whoever selects another account during %s gets nothing of the first one',
  async (path) => {
    const { standin, first, second } = world;
    select(first);
    await reach('ownership-required');
    holder.requestVerification();
    await until(() => read().credentialModalOpen);
    holder.closeCredentialModal();
    standin.requests.length = 0;
    standin.faults.add({ path, delay: 60, times: 1 });
    holder.requestVerification();
    await until(
      () => read().credentialModalOpen || standin.requests.some((each) => each.path === path),
    );
    const submission = holder.submitCredential(PIN);
    await until(() => standin.requests.some((each) => each.path === path));

    select(second);
    heard = [];
    expect(read()).toMatchObject({
      status: 'resolving',
      identity: null,
      credentialModalOpen: false,
    });
    await submission;
    await reach('ownership-required');
    expect(read().identity?.address).toBe(second.account.address);
    expect(heard.filter(([, uid]) => uid !== null)).toEqual([]);
    await prove();
    expect(getImRequestIdentitySnapshot().uid).toBe(world.ownerOf(second));
    expect(world.ownerOf(first)).not.toBe(world.ownerOf(second));
  },
);

test('accounts of one identity share it without a request, and those of others turn to theirs', async () => {
  const { standin, first, second, tron } = world;
  await signIn(first);
  const uid = world.ownerOf(first);
  const { identities, people } = standin.messaging;
  const person = people.getByPublicId(uid ?? '');
  identities.addWallet(person, { namespace: 'tron', address: tron.account.address });
  holder.retry();
  await reach('ready');
  const { cacheScope } = read();
  world.takeCalls();
  select(tron);
  expect(read()).toMatchObject({ status: 'ready', identity: { socialUid: uid } });
  expect(read().cacheScope).toBe(cacheScope);
  expect(world.takeCalls()).toEqual([]);

  await signIn(second);
  expect(world.ownerOf(second)).not.toBe(uid);
  select(first);
  expect(getImRequestIdentitySnapshot().uid).toBeNull();
  await reach('ready');
  expect(getImRequestIdentitySnapshot().uid).toBe(uid);
});

test('a wallet without a key gets an identity of the device, but only in messaging', async () => {
  const { account, wallet } = world.first;
  const watched = {
    account: { ...account, encrypted_private_key: null },
    wallet: { ...wallet, wallet_type: WalletType.WATCH },
  };
  select(watched, false);
  await reach('ownership-required');
  expect(world.takeCalls()).toEqual(['GET ']);
  select(watched);
  await reach('ready');
  expect(read().identity?.address).toMatch(/^social:/);
});

test('where there is no identity service, the wallet registry hears of the proof', async () => {
  world.standin.messaging.identities.isOffered = false;
  await signIn(world.first);
  await reach('ready');
  expect(read().identity).toMatchObject({ ownershipVerified: true, socialUid: undefined });
  expect(getImRequestIdentitySnapshot().uid).toBeUndefined();
  select(world.tron);
  await reach('ready');
});

test('a retry ends the dialog, and whoever waits for a proof hears that it was cancelled', async () => {
  select(world.first);
  await reach('ownership-required');
  const uid = holder.ensureSocialIdentity();
  await until(() => read().credentialModalOpen);
  holder.retry();
  await expect(uid).rejects.toThrow('NATIVE_IM_AUTH_CANCELLED');
  await reach('ownership-required');

  const again = holder.ensureSocialIdentity();
  await until(() => read().credentialModalOpen);
  await holder.submitCredential(PIN);
  expect(await again).toBe(world.ownerOf(world.first));
  expect(read().status).toBe('ready');
});

test('a recovered identity is confirmed once for all who bring it', async () => {
  const { standin, first } = world;
  select(first);
  await reach('ownership-required');
  const scope = await createImIdentityScope();
  const lost = standin.messaging.people.add('Neo');
  const accept = (uid: string) => holder.refreshRecoveredSocialIdentity(scope, uid);
  await expect(accept(lost.socialUid)).rejects.toThrow('RESULT_MISMATCH');

  standin.messaging.identities.enter(scope.session.accountId ?? '', lost);
  world.takeCalls();
  const both = [accept(lost.socialUid), accept(lost.socialUid)];
  await expect(accept('ZP1')).rejects.toThrow('RESULT_MISMATCH');
  await Promise.all(both);
  expect(world.takeCalls()).toEqual(['GET ']);
  expect(read()).toMatchObject({ status: 'ready', identity: { socialUid: lost.socialUid } });
});

test('an acceptance that fails leaves nobody waiting for the run that it ended', async () => {
  const scope = await createImIdentityScope();
  select(world.first);
  const acceptance = holder.refreshRecoveredSocialIdentity(scope, 'ZP1');
  await expect(acceptance).rejects.toThrow('RESULT_MISMATCH');
  await reach('ownership-required');
});

test('while the account is being prepared nobody asks for it', async () => {
  const { account, wallet } = world.first;
  setNativeImWalletPreparation({ accountId: account.id, walletId: wallet.id });
  world.takeCalls();
  select(world.first);
  holder.requestVerification();
  expect(read()).toMatchObject({ status: 'resolving', verifying: false });
  await createImIdentityScope();
  expect(world.takeCalls()).toEqual([]);
  setNativeImWalletPreparation(null);
  await reach('ownership-required');
});

test('without a network there is an error, until the user tries again', async () => {
  await signIn(world.first);
  const { identity } = read();
  world.standin.faults.add({ path: '*', status: 0 });
  holder.retry();
  await reach('error');
  expect(read()).toMatchObject({ identity, errorCode: 'identity-unavailable' });
  expect(getImRequestIdentitySnapshot().uid).toBeNull();
  await clearSession();
  expect(read()).toMatchObject({ status: 'resolving', identity: null });
  await reach('error');
  world.standin.faults.clear();
  holder.retry();
  await reach('ownership-required');
});
