/*
 * Tests the upgrade run without any page, by calling its actions and reading its state, then
 * checks the stored wallets to see that both agree. Each test creates old wallets first and then
 * starts a run, which loads them and takes the passcode and the biometrics choice. Some calls are
 * left without `await` on purpose, to see what other actions do in the meantime.
 */
import { WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWallet } from '@/wallet/vault/createWallet';
import {
  detectWalletSecurityVersion,
  isWalletSecurityUpgradeDeferred,
} from '@/wallet/vault/securityUpgrade';
import { openWallet } from '@/wallet/vault/testing/openWallet';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { createUpgradeRun } from './upgradeRun';

const PIN = '123456';
/**
 * The spaces at both ends would make the upgrade fail if the password were trimmed on its way.
 */
const SHARED = ' shared password ';

const keyOf = (digit: number) => `0x${String(digit).repeat(64)}`;
/**
 * Keys count from 1, so the third wallet has `keyOf(3)`, which is 0x followed by sixty-four 3s.
 * The digit must stay a single one, so nine passwords are the limit.
 */
const createOldWallets = async (passwords: readonly string[]) => {
  const ids: string[] = [];
  // Created one after another, so that the ids come back in the order of the passwords.
  for (const [index, password] of passwords.entries()) {
    const { id } = await createWallet({
      name: `Wallet ${index}`,
      walletType: WalletType.PRIVATE_KEY,
      privateKey: keyOf(index + 1),
      password,
    });
    ids.push(id);
  }
  return ids;
};

/**
 * Follows the order of the pages: load the wallets, set the passcode, answer the biometrics
 * question. After that the run is ready for `migrateActive`.
 */
async function startRun(wantsBiometrics = false) {
  const run = createUpgradeRun();
  await run.load();
  run.actions.submitPasscode(PIN);
  run.actions.chooseBiometrics(wantsBiometrics);
  // `now` is the getter and not a snapshot, so each call sees the state as the last action left
  // it.
  return { ...run.actions, now: run.state.getState };
}

beforeEach(async () => {
  resetSecureStore();
  resetDeviceOwner();
  await resetDatabase();
});

test('a password opens every wallet that shares it, the others ask for their own', async () => {
  const [first = '', other = '', last = ''] = await createOldWallets([SHARED, 'other', SHARED]);
  const run = await startRun();
  expect(run.now().activeWalletId).toBe(first);
  expect(await run.migrateActive('wrong')).toBe(false);
  expect(run.now()).toMatchObject({ errorCode: 'WRONG_LEGACY_PASSWORD', activeWalletId: first });

  expect(await run.migrateActive(SHARED)).toBe(true);
  await run.tryReuse();
  // The password fits the last wallet but not the other one, hence a count of 1. The turn goes to
  // the wallet that is left, and the offer is gone.
  expect(run.now()).toMatchObject({ reusedCount: 1, activeWalletId: other, reusePassword: null });
  expect(await detectWalletSecurityVersion(other)).toBe('v1');
  // Opening it with the new passcode and comparing the key shows that the secret itself came
  // through the upgrade unchanged.
  expect((await openWallet(last, { pins: [PIN] })).secret).toBe(keyOf(3));

  await run.skipWallet(other);
  expect(await isWalletSecurityUpgradeDeferred(other)).toBe(true);
  // Skipping is not final: a skipped wallet can be chosen again and upgraded in the same run.
  run.selectWallet(other);
  expect(await run.migrateActive('other')).toBe(true);
  expect(run.now()).toMatchObject({
    statuses: { [first]: 'done', [other]: 'done', [last]: 'done' },
    activeWalletId: null,
    reusePassword: null,
  });
});

test('nothing else starts while a wallet is being written', async () => {
  const [first = '', second = '', third = ''] = await createOldWallets([SHARED, SHARED, SHARED]);
  const run = await startRun();
  await run.migrateActive(SHARED);
  run.selectWallet(second);

  // Not awaited, so the calls below meet an upgrade that is still going on.
  const upgrade = run.migrateActive(SHARED);
  run.selectWallet(third);
  run.dismissReuse();
  // A refused call answers false as well, so false alone doesn't mean that the password was wrong.
  expect(await run.migrateActive(SHARED)).toBe(false);
  await Promise.all([run.skipWallet(second), run.skipWallet(third), run.tryReuse()]);
  expect(run.now()).toMatchObject({ running: 'upgrade', activeWalletId: second });
  expect(await upgrade).toBe(true);
  // The third wallet has no entry at all, which shows that neither the attempt to skip it nor the
  // reuse got through.
  expect(run.now().statuses).toEqual({ [first]: 'done', [second]: 'done' });
  expect(await isWalletSecurityUpgradeDeferred(third)).toBe(false);

  // The same rule for the reuse: the skip that comes in between is ignored, and the third wallet
  // ends as done.
  const reuse = run.tryReuse();
  await run.skipWallet(third);
  await reuse;
  expect(run.now().statuses[third]).toBe('done');
});

test('biometrics are added where they can be, and a refusal keeps the passcode', async () => {
  const [first = '', second = ''] = await createOldWallets([SHARED, SHARED]);
  const run = await startRun(true);
  await run.migrateActive(SHARED);
  // Set after the first wallet, so just the second one meets a refused prompt. It still counts as
  // done, with the passcode as its only protection.
  setDeviceOwner({ answer: 'cancelled' });
  await run.tryReuse();
  expect(run.now().statuses).toEqual({ [first]: 'done', [second]: 'done' });
  expect(await getWalletSecurityInfo(first)).toMatchObject({ hasBiometrics: true, hasPin: true });
  expect(await getWalletSecurityInfo(second)).toMatchObject({ hasBiometrics: false, hasPin: true });
});
