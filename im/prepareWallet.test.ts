/*
 * Runs the preparation of messaging identities against a simulated identity service, with a new
 * wallet of two accounts beside the ones the test world brings. The tests watch the shared
 * preparation state, the requests that were sent and who owns an account afterwards. Setup has to
 * create the wallet, load the cache and select the account in that order, since each step uses
 * what the one before it left.
 */
import '@/tools/standin/startStandinForApp';
import { Network, WalletType } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import {
  IDENTITY_PATH,
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { prepareNativeImDerivedAccount } from './prepareDerivedAccount';
import { prepareNativeImWalletAfterSetup } from './prepareWallet';
import type { ImIdentitySigner } from './session/identity/candidates';
import { getNativeImWalletPreparation } from './session/identity/preparation';

const { setSelectedAccount } = getWalletSessionActions();
const CHALLENGE = `${IDENTITY_PATH}/challenge`;

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
/** Of the new wallet, its default account first. */
let signers: ImIdentitySigner[];

beforeEach(async () => {
  world = await startIdentityWorld();
  const { id } = await createWalletV2({
    name: 'New',
    walletType: WalletType.HD,
    mnemonicWords: [...Array<string>(11).fill('zoo'), 'wrong'],
    hdAccountCount: 2,
    ecosystem: 'evm',
    security: { type: 'pin', pin: PIN },
  });
  await loadWalletCache();
  const { wallets, walletAccounts } = getWalletCacheSnapshot();
  const wallet = wallets.find((each) => each.id === id);
  // Returning an empty list drops the accounts of other wallets and a missing wallet in one step.
  signers = walletAccounts.flatMap((account) =>
    wallet && account.wallet_id === id ? { account, wallet } : [],
  );
  setSelectedAccount(id, signers[0]?.account.id ?? '', Network.ETHEREUM);
});
// One case sends the app to the background, and that status is shared, so it is set back for the
// next test.
afterEach(() => {
  setAppStatus('active');
  return world.standin.close();
});

function prepare() {
  const [{ wallet, account: defaultAccount }] = signers as [ImIdentitySigner];
  // These are the accounts of all wallets, as `prepareNativeImWalletAfterSetup` expects; the first
  // test checks that those of the test world stay without an owner.
  const { walletAccounts: accounts } = getWalletCacheSnapshot();
  return prepareNativeImWalletAfterSetup({ wallet, defaultAccount, accounts, credential: PIN });
}

test('a new wallet is known to messaging before the user opens it, and so are its other accounts', async () => {
  // It isn't awaited yet, because the next line checks that the preparation is visible as soon as
  // the call returns.
  const preparation = prepare();
  expect(getNativeImWalletPreparation()?.accountId).toBe(signers[0]?.account.id);
  await preparation;
  expect(getNativeImWalletPreparation()).toBeNull();
  const challenges = world.standin.requests.filter(({ path }) => path === CHALLENGE);
  // The selected account connects first, and the other one follows with an operation of its own.
  expect(challenges.map(({ body }) => JSON.parse(body).operation)).toEqual([
    'connect',
    'prepare-social',
  ]);
  expect(signers.map(world.ownerOf)).toEqual([expect.any(String), expect.any(String)]);
  expect([world.first, world.tron].map(world.ownerOf)).toEqual([undefined, undefined]);
});

test.each([
  ['the user leaves the app', () => setAppStatus('background')],
  [
    'another account is selected',
    () => setSelectedAccount(world.first.wallet.id, world.first.account.id, Network.ETHEREUM),
  ],
])('once %s, the passcode is no longer used', async (_, happen) => {
  // The delay holds the answer back, so that the event falls between the first request and the
  // completion of the proof.
  world.standin.faults.add({ path: CHALLENGE, delay: 50 });
  const preparation = prepare();
  await until(() => world.standin.requests.some(({ path }) => path === CHALLENGE));
  happen();
  // The preparation has to be gone right after the event, before the pending request is answered.
  expect(getNativeImWalletPreparation()).toBeNull();
  await preparation;
  expect(world.takeCalls()).not.toContain('POST /complete');
});

test('a new account of a wallet is prepared in the background', async () => {
  const { account, wallet } = world.tron;
  prepareNativeImDerivedAccount(account, wallet, { kind: 'pin', credential: PIN });
  // The call returns no promise, so the test waits for the shared state to become empty.
  await until(() => getNativeImWalletPreparation() === null);
  expect(world.ownerOf(world.tron)).toBeDefined();
});
