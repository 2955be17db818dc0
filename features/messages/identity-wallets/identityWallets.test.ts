import '@/tools/standin/startStandinForApp';
import { clearSession } from '@/api/wallet-core/session';
import { createImIdentityScope, ensureImDeviceIdentity } from '@/im/requests/identity';
import {
  ensureImIdentityCandidateAddress,
  getRegisteredImIdentityCandidates,
} from '@/im/session/identity/candidates';
import {
  IDENTITY_PATH,
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { createIdentityWallets, type IdentityWallets } from './identityWallets';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
let page: IdentityWallets;
let leave: () => void;
/**
 * Shared by the tests, so its calls are cleared before each one to keep the count exact.
 */
const onBound = jest.fn();

beforeEach(async () => {
  world = await startIdentityWorld();
  onBound.mockClear();
  page = createIdentityWallets(onBound);
});
afterEach(async () => {
  // Leaves the page before the service closes, so that late results of its loads are dropped.
  leave();
  await world.standin.close();
});

const read = () => page.state.getState();
const isLoaded = () => !read().loading;

test('an identity of the device gets a wallet that proves itself, and shows it at once', async () => {
  const scope = await createImIdentityScope();
  const { socialUid } = await ensureImDeviceIdentity(scope);
  await ensureImIdentityCandidateAddress(world.tron, scope);
  // Activated only now, because the load reads the registered wallets once: the identity and the
  // wallet's address have to exist by then.
  leave = page.activate();
  await until(isLoaded);
  const { wallets, walletAccounts } = getWalletCacheSnapshot();
  const { registered = [] } = read().data ?? {};
  const candidates = getRegisteredImIdentityCandidates(walletAccounts, wallets, registered);
  // Exactly one candidate, so the loop below starts a single proof.
  expect(candidates.map(({ account }) => account)).toEqual([world.tron.account]);

  for (const candidate of candidates) page.bind(candidate);
  // The proof prepares itself asynchronously, and the PIN can be given only once it asks.
  await until(() => page.proof.state.getState().credentialModalOpen);
  await page.proof.submitCredential(PIN);
  // Read without waiting for a reload: the accepted identity goes straight into the state.
  expect(read().data?.identity).toMatchObject({
    socialUid,
    wallets: [{ namespace: 'tron', address: world.tron.account.address }],
  });
  expect(onBound).toHaveBeenCalledTimes(1);
});

test('a failed load can be repeated, and another session loads anew', async () => {
  world.standin.faults.add({ path: IDENTITY_PATH, status: 500 });
  leave = page.activate();
  await until(() => read().failed);
  // The fault has to go first, or the reload would fail in the same way.
  world.standin.faults.clear();
  await page.reload();
  expect(read()).toMatchObject({ failed: false, data: { identity: { connected: false } } });
  await clearSession();
  // The old session's data is gone before the new load has finished, so it can't be shown to the
  // next one.
  expect(read()).toMatchObject({ data: null, loading: true });
  await until(isLoaded);
  expect(read().data).not.toBeNull();
});
