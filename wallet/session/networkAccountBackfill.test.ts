/*
 * Tests how a missing account is added for the selected wallet and network. Wallets are created
 * through the real vault, accounts are deleted from the database, and a check runs after each
 * choice, as in the app. The outcome shows in three places: the cached accounts, the notices
 * passed to the callback and the prompt in the backfill's state. A backfill remembers what was
 * dismissed, so tests create a new one where the app would start again.
 */
import { waitFor } from '@testing-library/react-native';
import { eq } from 'drizzle-orm';
import { Network, WalletType } from '@/config/network';
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import {
  ownerPrompts,
  resetDeviceOwner,
  setDeviceOwner,
} from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { useAppStore } from '@/wallet/store/appStore';
import { createWalletV2, type WalletProtection } from '@/wallet/vault/createWalletV2';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import type { WalletEcosystem } from '@/wallet/vault/walletEcosystems';
import { bindPin } from '@/wallet/vault/walletProtection';
import { loadWalletCache } from './loadWalletCache';
import { createNetworkAccountBackfill, type NetworkAccountNotice } from './networkAccountBackfill';
import { getWalletSessionActions, getWalletSessionSnapshot } from './walletSession';

const { ETHEREUM, PI, TRON } = Network;
/**
 * Valid BIP-39 phrases, 24 words for Pi and 12 for the others. The last word differs from the rest
 * because it carries the checksum.
 */
const WORDS = {
  pi: [...Array(23).fill('abandon'), 'art'] as string[],
  tron: [...Array(11).fill('abandon'), 'about'] as string[],
  evm: [...Array(11).fill('zoo'), 'wrong'] as string[],
};
const BY_PIN: WalletProtection = { type: 'pin', pin: '123456' };
const BY_BIOMETRICS: WalletProtection = { type: 'biometrics' };

let notices: NetworkAccountNotice[];
/**
 * Replaced within some tests; check and readPrompt use whichever instance is current.
 */
let backfill: ReturnType<typeof createNetworkAccountBackfill>;

beforeEach(async () => {
  resetSecureStore();
  resetDeviceOwner();
  await resetDatabase();
  notices = [];
  backfill = createNetworkAccountBackfill((notice) => notices.push(notice));
});

async function addWallet(ecosystem: keyof typeof WORDS, security = BY_PIN): Promise<string> {
  const { id } = await createWalletV2({
    name: 'Wallet',
    walletType: WalletType.HD,
    mnemonicWords: WORDS[ecosystem],
    ecosystem: ecosystem satisfies WalletEcosystem,
    security,
  });
  return id;
}

/** A wallet of one chain whose account got lost. */
async function addBareWallet(ecosystem: 'pi' | 'tron', security?: WalletProtection) {
  const id = await addWallet(ecosystem, security);
  // Deletes from the database only. The cache learns of it when choose loads it again.
  await db.delete(walletAccounts).where(eq(walletAccounts.wallet_id, id));
  return id;
}

/** As the app does after each change. */
function check(): Promise<void> {
  // Takes session, settings and cache as they are at this moment, so a check sees a selection made
  // just before it.
  const { wallets, walletAccounts: accounts } = getWalletCacheSnapshot();
  const { enabledMainNetworks } = useAppStore.getState();
  return backfill.check({ ...getWalletSessionSnapshot(), enabledMainNetworks, wallets, accounts });
}

async function choose(walletId: string, network: Network): Promise<void> {
  await loadWalletCache();
  // The id none matches no account, so the selection names a wallet and a network whose account
  // may be missing. The cache is loaded beforehand so that the check sees deleted accounts as
  // gone.
  getWalletSessionActions().setSelectedAccount(walletId, 'none', network);
  await check();
}

/**
 * Read from the cache, so a new account counts only once the cache holds it too.
 */
const listAddresses = () => getWalletCacheSnapshot().walletAccounts.map(({ address }) => address);
const readPrompt = () => backfill.state.getState().prompt;

test('a missing account is made after one biometric check', async () => {
  const walletId = await addWallet('pi', BY_BIOMETRICS);
  await loadWalletCache();
  // Kept for comparison: the account made anew must have the same address as the lost one.
  const [address] = listAddresses();
  await db.delete(walletAccounts);
  // Drops any prompts from creating the wallet, so the count below belongs to the backfill.
  ownerPrompts.length = 0;
  await choose(walletId, PI);
  expect(listAddresses()).toEqual([address]);
  expect(ownerPrompts).toHaveLength(1);
  expect([notices, readPrompt()]).toEqual([[], null]);
});

test('a PIN is asked for until it is right, and not again once refused', async () => {
  const walletId = await addBareWallet('pi');
  await choose(walletId, PI);
  expect(readPrompt()).toEqual({ kind: 'credential' });
  // After a dismissal, another check of the same selection must stay silent.
  backfill.dismissPrompt();
  await check();
  expect(readPrompt()).toBeNull();

  // A new instance knows nothing of the dismissal and asks again.
  const nextStart = createNetworkAccountBackfill((notice) => notices.push(notice));
  backfill = nextStart;
  await check();
  // A wrong PIN gives a notice and leaves the prompt open for another try.
  await nextStart.confirmWithCredential('654321');
  expect([notices, readPrompt()]).toEqual([['wrongCredential'], { kind: 'credential' }]);
  await nextStart.confirmWithCredential('123456');
  expect([listAddresses().length, readPrompt()]).toEqual([1, null]);
});

test('two refused biometric checks lead to the PIN, or to the advice to set one', async () => {
  const walletId = await addBareWallet('tron', BY_BIOMETRICS);
  // Fetched while biometrics still succeed; binding a PIN further down needs it.
  const masterKey = (await unlockWithBiometrics(walletId)) ?? '';
  // Clears the prompt of the unlock above, so the two counted below are the backfill's attempts.
  resetDeviceOwner();
  setDeviceOwner({ answer: 'cancelled' });
  await choose(walletId, TRON);
  expect([notices, readPrompt(), ownerPrompts.length]).toEqual([['passcodeNeeded'], null, 2]);

  // With a PIN bound, the same two refusals lead to the credential prompt instead of the advice to
  // set one.
  await bindPin(walletId, masterKey, '1');
  backfill = createNetworkAccountBackfill((notice) => notices.push(notice));
  await check();
  expect(readPrompt()).toEqual({ kind: 'credential' });
});

test('a selection that changes during the biometric check drops it; the next one waits its turn', async () => {
  const pi = await addBareWallet('pi', BY_BIOMETRICS);
  const tron = await addBareWallet('tron', BY_BIOMETRICS);
  // Each mocked prompt stays open until its entry here is called, which leaves time to change the
  // selection in between.
  const answers: (() => void)[] = [];
  const prompt = jest
    .spyOn(deviceOwner, 'authenticate')
    .mockImplementation(
      () => new Promise((resolve) => answers.push(() => resolve('authenticated'))),
    );
  const first = choose(pi, PI);
  await waitFor(() => expect(answers).toHaveLength(1));
  const second = choose(tron, TRON);
  // The second choice loads the cache before it selects, so the test waits until the selection has
  // arrived.
  await waitFor(() => expect(getWalletSessionSnapshot().selectedNetwork).toBe(TRON));
  // Still one prompt: the second check waits while the first is open.
  expect(answers).toHaveLength(1);
  // The user approves, but the selection has moved to TRON, so no Pi account is made.
  answers[0]?.();
  await first;
  await waitFor(() => expect(answers).toHaveLength(2));
  expect(listAddresses()).toEqual([]);
  answers[1]?.();
  await second;
  expect(getWalletCacheSnapshot().walletAccounts).toMatchObject([{ wallet_id: tron }]);

  prompt.mockRestore();
  // The dropped attempt does not count as a refusal: choosing Pi again makes its account, the
  // second beside TRON's.
  await choose(pi, PI);
  expect(listAddresses()).toHaveLength(2);
});

test('the PIN sheet closes with its selection and opens again with it', async () => {
  const [pi, evm] = [await addBareWallet('pi'), await addWallet('evm')];
  await choose(pi, PI);
  await choose(evm, ETHEREUM);
  expect(readPrompt()).toBeNull();
  // With no prompt open, even the right PIN does nothing; the one address is that of the evm
  // wallet.
  await backfill.confirmWithCredential('123456');
  expect(listAddresses()).toHaveLength(1);
  // Moving to another selection closed the sheet without dismissing it, so it comes back.
  await choose(pi, PI);
  expect(readPrompt()).toEqual({ kind: 'credential' });
});

test('another wallet that serves the network takes over', async () => {
  const [evm, tron] = [await addWallet('evm'), await addWallet('tron')];
  // The evm wallet has no TRON account. The network stays as chosen and the wallet changes.
  await choose(evm, TRON);
  expect(getWalletSessionSnapshot()).toMatchObject({
    selectedWalletId: tron,
    selectedNetwork: TRON,
  });
});

test('a network that no wallet serves is explained at every choice, and the wallet goes on', async () => {
  const evm = await addWallet('evm');
  // Two choices with two checks each give two notices, not four: a new choice is explained again,
  // a mere further check is not.
  for (const _choice of [1, 2]) {
    await choose(evm, TRON);
    expect(getWalletSessionSnapshot().selectedNetwork).toBe(ETHEREUM);
    await check();
  }
  expect(notices).toEqual(['compatibleWalletNeeded', 'compatibleWalletNeeded']);

  // Pi leads to a prompt for a suitable wallet instead of a notice, and a further check leaves it
  // open.
  await choose(evm, PI);
  await check();
  expect(readPrompt()).toEqual({ kind: 'wallet', network: PI, ecosystem: 'pi' });
});
