/*
 * Drives the wallet identity holder as the app would, by selecting accounts and proving them,
 * against a simulated backend. The tests compare three things that must agree: the holder's state,
 * the uid under which requests go out, and the calls the backend received. Much of it concerns
 * timing, such as a selection that changes during a request or a failure between two tries.
 * Helpers wait for a status rather than for a fixed time.
 */
import '@/tools/standin/startStandinForApp';
import { clearSession } from '@/api/wallet-core/session';
import { Network } from '@/config/network';
import { createImIdentityScope } from '@/im/requests/identity';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import {
  IDENTITY_PATH,
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import type { ImIdentitySelection } from './candidates';
import { setNativeImWalletPreparation } from './preparation';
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
  // Notes the uid inside the listener, which shows whether the request identity was set before or
  // after listeners heard of the status. It subscribes before start so that no change is missed.
  holder.state.subscribe(({ status }) =>
    heard.push([status, getImRequestIdentitySnapshot().uid] as const),
  );
  end = holder.start();
});
afterEach(async () => {
  // The holder ends before the server it talks to is closed.
  end();
  await world.standin.close();
});

const read = () => holder.state.getState();
const select = (selection: ImIdentitySelection, connectDevice = true) =>
  holder.select({ ...selection, connectDevice });
const reach = (status: string) => until(() => read().status === status);

/**
 * Waits for the dialog, because a credential submitted before the proof is prepared would be
 * ignored.
 */
async function prove(pin = PIN): Promise<void> {
  holder.requestVerification();
  await until(() => read().credentialModalOpen);
  await holder.submitCredential(pin);
}

/**
 * Selects an account that still has to prove itself. One that becomes ready without a proof never
 * reaches the awaited status, so such accounts use select and reach.
 */
async function signIn(selection: ImIdentitySelection): Promise<void> {
  select(selection);
  await reach('ownership-required');
  await prove();
}

test('a wallet proves itself by the right PIN, and the requests are its own before anybody hears', async () => {
  select(world.first);
  // Read without waiting: the previous state has to be gone as soon as select returns.
  expect(read()).toMatchObject({ status: 'resolving', identity: null });
  await reach('ownership-required');
  await prove('000000');
  expect(read()).toMatchObject({
    credentialErrorCode: 'invalid-credential',
    credentialModalOpen: true,
    status: 'ownership-required',
  });
  // Submitted without another request, since a wrong PIN leaves the dialog and its target in
  // place.
  await holder.submitCredential(PIN);
  const uid = world.ownerOf(world.first);
  expect(read()).toMatchObject({ status: 'ready', credentialModalOpen: false });
  expect(read().cacheScope?.accountId).toContain(`:${uid}`);
  // A uid may be seen only together with "ready". If the status were published first, the entry
  // for "ready" would still hold null.
  for (const [status, heardUid] of heard) expect(heardUid).toBe(status === 'ready' ? uid : null);
});

// The paths cover three moments of a proof: the registration of the wallet, the challenge, and the
// completion.
test.each(['/wallet-app/v1/wallets', `${IDENTITY_PATH}/challenge`, `${IDENTITY_PATH}/complete`])(
  'whoever selects another account during %s gets nothing of the first one',
  async (path) => {
    const { standin, first, second } = world;
    select(first);
    await reach('ownership-required');
    holder.requestVerification();
    await until(() => read().credentialModalOpen);
    holder.closeCredentialModal();
    // Forgets the requests of the first dialog, so that the waits below see only those of the
    // second verification.
    standin.requests.length = 0;
    // The delay keeps the request open long enough for the selection to change meanwhile, and it
    // applies once, so later requests run at normal speed.
    standin.faults.add({ path, delay: 60, times: 1 });
    holder.requestVerification();
    // The registry request comes before the dialog, the other two only after a credential, so
    // either event lets the test go on.
    await until(
      () => read().credentialModalOpen || standin.requests.some((each) => each.path === path),
    );
    // Not awaited, because the other account has to be selected while the request is still open.
    const submission = holder.submitCredential(PIN);
    await until(() => standin.requests.some((each) => each.path === path));

    select(second);
    // Emptied right after the change, so that the entries checked below come from the time of the
    // second account alone.
    heard = [];
    expect(read()).toMatchObject({
      status: 'resolving',
      identity: null,
      credentialModalOpen: false,
    });
    await submission;
    await reach('ownership-required');
    expect(read().identity?.address).toBe(second.account.address);
    // A late result of the first account would show up here as a uid that is not null.
    expect(heard.filter(([, uid]) => uid !== null)).toEqual([]);
    await prove();
    expect(getImRequestIdentitySnapshot().uid).toBe(world.ownerOf(second));
    expect(world.ownerOf(first)).not.toBe(world.ownerOf(second));
  },
);

test('accounts of one identity share it without a request, and those of others turn to theirs', async () => {
  const { standin, first, second, tron } = world;
  const { identities } = standin.messaging;
  const person = identities.ownerOrNewOf({ namespace: 'evm', address: first.account.address });
  // Both addresses now lead to one person, so proving the first account covers the Tron account
  // too.
  identities.addWallet(person, { namespace: 'tron', address: tron.account.address });
  await signIn(first);
  const { cacheScope } = read();
  // Empties the record of calls; the empty list expected below then proves that the change of
  // account sent nothing.
  world.takeCalls();
  select(tron);
  expect(read()).toMatchObject({ status: 'ready', identity: { socialUid: person.socialUid } });
  // Compares by reference: the very same cache scope is kept, not an equal copy.
  expect(read().cacheScope).toBe(cacheScope);
  expect(world.takeCalls()).toEqual([]);

  await signIn(second);
  expect(world.ownerOf(second)).not.toBe(person.socialUid);
  select(first);
  // The first account proved itself earlier, yet its uid is withheld until the service has
  // confirmed it again.
  expect(getImRequestIdentitySnapshot().uid).toBeNull();
  await reach('ready');
  expect(getImRequestIdentitySnapshot().uid).toBe(person.socialUid);
});

test('without an address that messaging knows, the device gets an identity once messaging is opened', async () => {
  const { account, wallet } = world.first;
  // The account keeps its key but moves to a network for which messaging has no address.
  const selection = { account: { ...account, network: Network.PI }, wallet };
  select(selection, false);
  await reach('ownership-required');
  // With connectDevice off there is a single lookup, and no identity is created.
  expect(world.takeCalls()).toEqual(['GET ']);
  select(selection);
  await reach('ready');
  expect(read().identity?.address).toMatch(/^social:/);
});

test('a wallet without a key can use no identity but its own', async () => {
  const { account, wallet } = world.first;
  // Without a key the device gets an identity of its own, to which this address does not belong.
  // The switch that would have to follow needs a signature, hence the error.
  select({ account: { ...account, encrypted_private_key: null }, wallet });
  await reach('error');
  expect(read().errorCode).toBe('wallet-cannot-sign');
});

test('where there is no identity service, the wallet registry hears of the proof', async () => {
  world.standin.messaging.identities.isOffered = false;
  await signIn(world.first);
  await reach('ready');
  expect(read().cacheScope?.accountId).toMatch(/^wallet-core:/);
  // Undefined, not null: null marks a user who is withheld for now, while here requests carry no
  // identity at all.
  expect(getImRequestIdentitySnapshot().uid).toBeUndefined();
  // Becomes ready without a proof, because the registry already holds an active wallet with a
  // verified EVM address, and that counts before the selected account is looked at.
  select(world.tron);
  await reach('ready');
});

test('a retry ends the dialog, and whoever waits for a proof hears that it was cancelled', async () => {
  select(world.first);
  await reach('ownership-required');
  const uid = holder.ensureSocialIdentity();
  await until(() => read().credentialModalOpen);
  // The promise from ensureSocialIdentity must be rejected here, or its caller would wait for a
  // dialog that is gone.
  holder.retry();
  await expect(uid).rejects.toThrow('NATIVE_IM_AUTH_CANCELLED');
  await reach('ownership-required');

  const again = holder.ensureSocialIdentity();
  await until(() => read().credentialModalOpen);
  await holder.submitCredential(PIN);
  // After a cancelled attempt a new call opens its own dialog and resolves to the uid of the
  // proved wallet.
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
  // The person exists, but the session does not belong to them yet, so the uid brought in is not
  // confirmed.
  await expect(accept(lost.socialUid)).rejects.toThrow('RESULT_MISMATCH');

  standin.messaging.identities.enter(scope.session.accountId ?? '', lost);
  world.takeCalls();
  // Two callers with the same uid share one confirmation, as the single call below shows. The
  // other uid arrives while that is running and is rejected without disturbing it.
  const both = [accept(lost.socialUid), accept(lost.socialUid)];
  await expect(accept('ZP1')).rejects.toThrow('RESULT_MISMATCH');
  await Promise.all(both);
  expect(world.takeCalls()).toEqual(['GET ']);
  expect(read()).toMatchObject({ status: 'ready', identity: { socialUid: lost.socialUid } });
});

test('an acceptance that fails leaves nobody waiting for the run that it ended', async () => {
  const scope = await createImIdentityScope();
  select(world.first);
  // Accepted while the resolution begun by select is still running. That run is ended by the
  // acceptance, so after the failure a new one has to bring the status out of "resolving".
  const acceptance = holder.refreshRecoveredSocialIdentity(scope, 'ZP1');
  await expect(acceptance).rejects.toThrow('RESULT_MISMATCH');
  await reach('ownership-required');
});

test('nobody asks for an account that is being prepared, or before the wallets are loaded', async () => {
  const { account, wallet } = world.first;
  select({});
  // Set before the account is selected, so that the selection already finds it being prepared.
  setNativeImWalletPreparation({ accountId: account.id, walletId: wallet.id });
  select(world.first);
  holder.requestVerification();
  expect(read()).toMatchObject({ status: 'resolving', verifying: false });
  // Awaiting a scope gives a request sent by mistake the time to show up, without which the empty
  // list would prove little.
  await createImIdentityScope();
  expect(world.takeCalls()).toEqual([]);
  // Ending the preparation is enough to start the resolution; nothing is selected again. It also
  // clears module state that would outlast the test.
  setNativeImWalletPreparation(null);
  await reach('ownership-required');
});

test('a failure withdraws the user from the requests, and the next try brings them back', async () => {
  const { faults } = world.standin;
  await signIn(world.first);
  const { identity } = read();
  faults.add({ path: IDENTITY_PATH, status: 0 });
  holder.retry();
  await reach('error');
  // The last identity stays visible for the screen although requests no longer go out under its
  // uid.
  expect(read()).toMatchObject({ identity, errorCode: 'identity-unavailable' });
  expect(getImRequestIdentitySnapshot().uid).toBeNull();
  faults.clear();
  holder.retry();
  await reach('ready');

  // Keeps a new session from being opened, so the loss of the old one ends in an error. Unlike the
  // failed lookup above, a cleared session also removes the identity from the state.
  faults.add({ path: '/wallet-app/v1/auth/*', status: 400, body: { success: false } });
  await clearSession();
  expect(read()).toMatchObject({ status: 'resolving', identity: null });
  await reach('error');
  faults.clear();
  holder.retry();
  await reach('ready');
});
