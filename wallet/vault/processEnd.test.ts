/*
 * Cuts wallet operations short at one storage write after another and checks that the wallet can
 * still be opened. `endAtEveryWrite` prepares a wallet, lets `endProcessAfter` stop the work after
 * a given number of writes, and then runs the test's check. The check runs once storage answers
 * again, as it would for a restarted app. `openWallet` then does the proving, since it needs
 * working credentials and intact ciphers.
 */
import { WalletType } from '@/config/network';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createNextDerivedEvmAccount } from './addHdAccounts';
import { createWallet } from './createWallet';
import { createWalletV2, type WalletProtection } from './createWalletV2';
import { completeLegacyCleanup } from './legacyCleanup';
import { migrateWalletToV2 } from './migrateWalletToV2';
import { detectWalletSecurityVersion } from './securityUpgrade';
import { openWallet } from './testing/openWallet';
import { endProcessAfter } from './testing/processEnd';
import { unlockWithBiometrics, unlockWithPin } from './unlockWallet';
import { bindBiometrics, changePin, unbindBiometrics } from './walletProtection';

const WORDS = [...Array(23).fill('abandon'), 'art'] as string[];
const PIN = '123456';
const NEW_PIN = '654321';
const PASSWORD = 'old password';
const BY_PIN: WalletProtection = { type: 'pin', pin: PIN };
const BY_BIOMETRICS: WalletProtection = { type: 'biometrics' };

const create = (security: WalletProtection) =>
  createWalletV2({ name: 'W', walletType: WalletType.HD, mnemonicWords: WORDS, security });
const createOld = () =>
  createWallet({
    name: 'W',
    password: PASSWORD,
    walletType: WalletType.HD,
    mnemonicWords: WORDS,
  });

/** Ends the process at every write of `work` in turn, on a fresh wallet each time. */
async function endAtEveryWrite(
  prepare: () => Promise<{ id: string }>,
  work: (walletId: string) => Promise<unknown>,
  check: (walletId: string) => Promise<void>,
): Promise<number> {
  // The allowance grows by one until the work gets through, so the result is the number of writes
  // it needs. Work with two writes is run with 0, 1 and 2 allowed, and the third run returns 2.
  for (let writes = 0; ; writes++) {
    // Storage and database are emptied before every round: the same phrase is used again and would
    // be refused as a duplicate.
    resetSecureStore();
    await resetDatabase();
    const { id } = await prepare();
    const isComplete = await endProcessAfter(writes, () => work(id));
    await check(id);
    if (isComplete) return writes;
  }
}

/**
 * An interrupted PIN change may leave either PIN in force, so `openWallet` is given both and tries
 * them in turn.
 */
const credentials = { pins: [PIN, NEW_PIN], password: PASSWORD };

test.each([BY_PIN, BY_BIOMETRICS])(
  'creating by $type leaves a whole wallet or none',
  async (security) => {
    const writes = await endAtEveryWrite(
      async () => ({ id: '' }),
      () => create(security),
      async () => {
        // The id from `prepare` is unused here, as the wallet comes into being during the work. If
        // no row was stored, creating it again must succeed, so leftovers of the first try may not
        // stand in the way.
        const [stored] = await db.select().from(wallets);
        const { id } = stored ?? (await create(security));
        expect((await openWallet(id, credentials)).secret).toBe(WORDS.join(' '));
      },
    );
    // A transaction counts as one write. Biometrics need one more, for the key in secure storage.
    expect(writes).toBe(security.type === 'pin' ? 1 : 2);
  },
);

test.each([BY_PIN, BY_BIOMETRICS])(
  'an upgrade to $type leaves a wallet that opens the old way or the new, and can be finished',
  async (security) => {
    const upgrade = (walletId: string) =>
      migrateWalletToV2({ walletId, legacyPassword: PASSWORD, security });
    const writes = await endAtEveryWrite(createOld, upgrade, async (walletId) => {
      const opened = await openWallet(walletId, credentials);
      expect(opened.secret).toBe(WORDS.join(' '));
      // Ethereum, Pi and Tron give three keys. `openWallet` puts an empty text for an old account
      // that does not open, and the filter drops it.
      expect(Object.values(opened.keys).filter(Boolean)).toHaveLength(3);

      const state = await detectWalletSecurityVersion(walletId);
      // Before the switch the whole upgrade is simply run again; after it, only the cleanup is
      // left and needs the new master key.
      if (state === 'v1') await upgrade(walletId);
      if (state === 'v2_cleanup_pending') {
        const masterKey =
          security.type === 'pin'
            ? await unlockWithPin(walletId, PIN)
            : await unlockWithBiometrics(walletId);
        await completeLegacyCleanup({ walletId, masterKey: masterKey ?? '' });
      }
      expect(await detectWalletSecurityVersion(walletId)).toBe('v2');
      // Finishing must not alter a secret or key that was readable right after the interruption.
      expect(await openWallet(walletId, credentials)).toEqual(opened);
    });
    expect(writes).toBeGreaterThan(4);
  },
);

test.each<[string, (id: string) => Promise<unknown>]>([
  ['changing the PIN', (id) => changePin(id, PIN, NEW_PIN)],
  ['binding biometrics', async (id) => bindBiometrics(id, await unlockWithPin(id, PIN))],
  [
    'unbinding biometrics',
    async (id) => {
      // Unlocking only reads, so it uses up none of the allowed writes. The process may end while
      // binding as well as while unbinding.
      const masterKey = await unlockWithPin(id, PIN);
      await bindBiometrics(id, masterKey);
      await unbindBiometrics(id, masterKey);
    },
  ],
  [
    'adding an account',
    (walletId) =>
      createNextDerivedEvmAccount({
        walletId,
        authorization: { kind: 'credential', passwordOrPin: PIN },
      }),
  ],
])('%s never shuts a wallet', async (_name, work) => {
  await endAtEveryWrite(
    () => create(BY_PIN),
    work,
    async (id) => {
      const { secret, keys } = await openWallet(id, credentials);
      expect(secret).toBe(WORDS.join(' '));
      // Three keys exist from the start; a completed "adding an account" makes it four.
      expect(Object.values(keys).filter(Boolean).length).toBeGreaterThanOrEqual(3);
    },
  );
});
