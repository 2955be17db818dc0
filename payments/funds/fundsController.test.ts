/*
 * Runs the funds controller with a real wallet in the test database and a scripted backend, from
 * opening a screen to login, outage, change of selection and expiry. Before each test the shared
 * stores are reset and the backend gets default answers that demand a proof of ownership; a test
 * replaces the answers it cares about. openScreen creates and selects a wallet, enters the
 * controller and returns it with settle, which tests await before they look at the state. Answers
 * are built at the time of the request, so changing a variable such as namedAccount affects later
 * requests.
 */
import { refreshSessionAfterAuthError } from '@/api/wallet-core/authorizedRequest';
import { clearSession, ensureSession } from '@/api/wallet-core/session';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { Network, WalletType } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetHttp } from '@/platform/http/http.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { createWalletV2, type WalletProtection } from '@/wallet/vault/createWalletV2';
import { createFundsController, type FundsState } from './fundsController';
import { retainSession } from './retainedSession';

const PIN = '123456';
/**
 * Belongs to the private key that openScreen imports. The registry, the challenge and the session
 * all name it, so key and address have to be changed together.
 */
const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const DAY = 24 * 60 * 60_000;

let backend: ReturnType<typeof startBackend>;
/** Whose device session the next login text names. */
let namedAccount: string;

beforeEach(async () => {
  resetHttp();
  resetSecureStore();
  resetDeviceOwner();
  // Retained sessions are shared between controllers, so one left from an earlier test could make
  // a screen start as ready without asking the backend.
  retainSession('', null);
  await resetDatabase();
  await clearSession();
  namedAccount = '70';
  backend = startBackend();
  const addresses = [{ id: '12', namespace: 'evm', address: ADDRESS }];
  const wallet = { id: '5', status: 'active', addresses };
  // The list is empty, so a login has to register the address first. The answer to that POST
  // brings the address id 12, which the challenge names again.
  backend.on('/wallet-app/v1/wallets', ({ method }) =>
    success(method === 'POST' ? wallet : { list: [] }),
  );
  // Leads to the phase unsigned: there is an account, but no session without a proof.
  const mustProve = { emptyAccount: false, verificationRequired: true, session: null };
  backend.on('/wallet-app/v1/funds/auth/session', () => success(mustProve));
  backend.on('/wallet-app/v1/funds/auth/challenge', () => success(createChallenge()));
  backend.on('/wallet-app/v1/funds/auth/complete', () => success(createSession()));
});

/**
 * The lifetime counts from the moment of the answer, in milliseconds; the default is one day.
 */
const createSession = (lifetime = DAY) => ({
  accessToken: 'funds',
  userId: 7,
  address: ADDRESS,
  expiresAt: new Date(Date.now() + lifetime).toISOString(),
});

/**
 * Reads the device session at the time of the request, so a challenge asked for after a renewal
 * names the new session. The text and the separate fields repeat the same id, address and expiry.
 */
function createChallenge() {
  const challengeId = 'ab'.repeat(32);
  const expiresAt = new Date(Date.now() + DAY).toISOString();
  const message = [
    'Zanthorel funds wallet ownership',
    'Operation: funds-login',
    'Target: ticket-funds',
    `Account: ${namedAccount}`,
    'Device: 80',
    `Session: ${getWalletCoreSessionScope().sessionId}`,
    'Wallet address ID: 12',
    'Namespace: evm',
    `Address: ${ADDRESS}`,
    `Expires: ${expiresAt}`,
    `Challenge: ${challengeId}`,
  ].join('\n');
  const purpose = { namespace: 'evm', operation: 'funds-login', target: 'ticket-funds' };
  return { challengeId, message, expiresAt, walletAddressId: 12, address: ADDRESS, ...purpose };
}

/**
 * The wallet must be selected in the session before the controller is created, because the scope
 * key and the check of the selection both read that session. Entering starts the first restore, so
 * a test that needs another answer to it must set that beforehand.
 */
async function openScreen(security: WalletProtection = { type: 'pin', pin: PIN }) {
  await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    security,
  });
  const [selectedWallet] = await db.select().from(wallets);
  const [selectedAccount] = await db.select().from(walletAccounts);
  if (!selectedWallet || !selectedAccount) throw new Error('NO_WALLET');
  const { id } = selectedAccount;
  getWalletSessionActions().setSelectedAccount(selectedWallet.id, id, Network.ETHEREUM);
  const controller = createFundsController({ selectedWallet, selectedAccount });
  const leave = controller.enter();
  /** Waits until nothing is under way. */
  const settle = async () => {
    // Waits at least 5 ms before the first look. There is no limit here, so a controller that
    // stays busy ends in the timeout of the test runner.
    do await new Promise((resolve) => setTimeout(resolve, 5));
    while (
      controller.store.getState().verifying ||
      controller.store.getState().phase === 'loading'
    );
    return controller.store.getState();
  };
  return { ...controller, leave, settle, selection: { selectedWallet, selectedAccount } };
}

test('a PIN signs in, also after a wrong one and with a device session that was renewed meanwhile', async () => {
  const screen = await openScreen();
  expect(await screen.settle()).toMatchObject({ phase: 'unsigned', session: null });
  screen.login();
  expect(await screen.settle()).toMatchObject({ credentialModalOpen: true, credentialKind: 'pin' });
  // A wrong PIN leaves the dialog open and the login waiting, which is why the right one can be
  // submitted below without another login().
  screen.submitCredential('654321');
  expect(await screen.settle()).toMatchObject({
    credentialModalOpen: true,
    credentialError: 'invalid',
  });

  // Replaces the device session between the opening of the dialog and the proof. The waiting login
  // has to cope with that unnoticed by the user.
  await refreshSessionAfterAuthError(await ensureSession());
  screen.submitCredential(PIN);
  expect(await screen.settle()).toMatchObject({
    phase: 'ready',
    session: { userId: 7 },
    credentialModalOpen: false,
    credentialError: null,
  });

  // The next screen finds the session at hand.
  backend.takePaths();
  // Finds the retained session when its store is created. Entering and leaving at once must
  // neither ask the backend nor drop that session, hence the empty list of paths.
  const next = createFundsController(screen.selection);
  next.enter()();
  expect(next.store.getState()).toMatchObject({ phase: 'ready', session: { userId: 7 } });
  expect(backend.takePaths()).toEqual([]);
  screen.leave();
});

test('a wallet of the older kind is asked for its password', async () => {
  const screen = await openScreen();
  await screen.settle();
  // Without its ext data the wallet no longer counts as V2, and the login then asks for a
  // password. The controller still holds the row read earlier, but the security info is looked up
  // by id at login.
  await db.update(wallets).set({ ext: {} });
  screen.login();
  expect(await screen.settle()).toMatchObject({
    credentialModalOpen: true,
    credentialKind: 'password',
  });
  screen.leave();
});

test('a text that would sign a stranger’s device in is not signed', async () => {
  const screen = await openScreen();
  await screen.settle();
  // The challenge now names account 71 while the device belongs to another, so the proof must stop
  // before the request that completes the login.
  namedAccount = '71';
  screen.login();
  await screen.settle();
  screen.submitCredential(PIN);
  expect(await screen.settle()).toMatchObject({ phase: 'unsigned', credentialError: 'failed' });
  expect(backend.takePaths()).not.toContain('/funds/auth/complete');
  screen.leave();
});

test('an outage closes the dialog and says so; the login can be tried again', async () => {
  const screen = await openScreen();
  await screen.settle();
  screen.login();
  await screen.settle();
  // Set only after the dialog is open, so that the outage hits the submitted PIN and not the start
  // of the login.
  backend.on('/wallet-app/v1/funds/auth/challenge', () => new Response('', { status: 503 }));
  screen.submitCredential(PIN);
  expect(await screen.settle()).toMatchObject({
    credentialModalOpen: false,
    credentialError: 'serviceUnavailable',
  });
  // Works only because the outage dropped the waiting login; otherwise login() would return at
  // once.
  screen.login();
  expect(await screen.settle()).toMatchObject({ credentialModalOpen: true, credentialError: null });
  screen.leave();
  expect(screen.store.getState()).toMatchObject({ credentialModalOpen: false });
});

test.each<[string, Response | null, string]>([
  ['no funds account', null, 'noFundsAccount'],
  ['an outage', refusal(503, 'Down', 503), 'unavailable'],
])('%s is told apart from a missing login', async (_name, answer, phase) => {
  const isEmpty = { emptyAccount: true, verificationRequired: false, session: null };
  // Must be set before openScreen, which asks for the session on entering. A null answer in the
  // table stands for the empty account.
  backend.on('/wallet-app/v1/funds/auth/session', () => answer ?? success(isEmpty));
  const screen = await openScreen();
  expect(await screen.settle()).toMatchObject({ phase });
  screen.leave();
});

test('after an outage the account comes back without a word in between', async () => {
  backend.on('/wallet-app/v1/funds/auth/session', () => refusal(503, 'Down', 503));
  const screen = await openScreen();
  expect(await screen.settle()).toMatchObject({ phase: 'unavailable' });
  const phases: string[] = [];
  screen.store.subscribe(({ phase }) => phases.push(phase));
  // A failed restore rejects and leaves the store alone. Had it shown loading or unavailable, the
  // list of phases below would hold more than ready.
  await expect(screen.restore()).rejects.toThrow();
  backend.on('/wallet-app/v1/funds/auth/session', () =>
    success({ emptyAccount: false, verificationRequired: false, session: createSession() }),
  );
  await screen.restore();
  expect(phases).toEqual(['ready']);
  screen.leave();
});

test('whoever selects something else hears nothing of what was under way', async () => {
  const screen = await openScreen();
  const scope = screen.scopeForCurrent();
  scope.requireCurrent();
  const { id, wallet_id } = screen.selection.selectedAccount;
  // Wallet and account stay the same and only the network changes, so the scope key is equal. It
  // is the check for an EVM network that ends the scope.
  getWalletSessionActions().setSelectedAccount(wallet_id, id, Network.TRON);
  expect(scope.requireCurrent).toThrow('TICKET_FUNDS_SCOPE_CHANGED');
  // Gives the abandoned restore time to finish; its outcome must not replace the phase loading.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(screen.store.getState().phase).toBe('loading');
  getWalletSessionActions().setSelectedAccount(wallet_id, id, Network.ETHEREUM);
  screen.leave();
  expect(screen.scopeForCurrent().requireCurrent).not.toThrow();
});

test('a session that runs out is restored, once for all open screens, which keep their data', async () => {
  let lifetime = 1000;
  backend.on('/wallet-app/v1/funds/auth/session', () =>
    success({ emptyAccount: false, verificationRequired: false, session: createSession(lifetime) }),
  );
  const screen = await openScreen();
  const { session } = await screen.settle();
  expect(session).not.toBeNull();
  // A second screen that was entered and left again. It holds the same session but must not renew
  // it, so a single request is expected at the end.
  const covered = createFundsController(screen.selection);
  covered.enter()();
  backend.takePaths();
  // Thirty days are 2,592,000,000 ms, more than the 2,147,483,647 that one setTimeout can hold. A
  // timer that fired early for that reason could show up as further requests.
  lifetime = 30 * DAY;
  const states: FundsState[] = [];
  screen.store.subscribe((state) => states.push(state));
  advanceClock(1000);
  while (screen.store.getState().session === session) {
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
  expect((await screen.settle()).session?.accessToken).toBe('funds');
  expect(states.map(({ phase }) => phase)).toContain('loading');
  // The user id has to survive the loading phase, in which the session itself is null; screens can
  // keep their data by it.
  expect(states.every(({ userId }) => userId === 7)).toBe(true);
  expect(backend.takePaths().filter((path) => path === '/funds/auth/session')).toHaveLength(1);
  screen.leave();
});
