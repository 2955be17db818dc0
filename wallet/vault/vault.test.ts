/*
 * Runs the key vault against the test versions of secure storage, device owner and database, from
 * creating a wallet to opening, upgrading and extending it. Most tests create a wallet, change it
 * and then look at rows, secure items or the result of `openWallet`. Comparing what `openWallet`
 * gives before and after a change shows that the keys survived it. All tests share the same
 * stores, which are emptied before each one.
 */
import { eq } from 'drizzle-orm';
import { Network, WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore, secureItems } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createMissingHdNamespaceAccounts, createNextDerivedEvmAccount } from './addHdAccounts';
import { createWallet } from './createWallet';
import { type CreateWalletV2Request, createWalletV2 } from './createWalletV2';
import { completeLegacyCleanup } from './legacyCleanup';
import { recoverLegacyWalletSecret, validateWalletPassword } from './legacyPassword';
import { migrateWalletToV2 } from './migrateWalletToV2';
import {
  deferWalletSecurityUpgrade,
  detectWalletSecurityVersion,
  isWalletSecurityUpgradeDeferred,
  listPendingMigrationWallets,
} from './securityUpgrade';
import { openWallet } from './testing/openWallet';
import { unlockWithBiometrics, unlockWithPin } from './unlockWallet';
import { bindBiometrics, bindPin, changePin, unbindBiometrics } from './walletProtection';
import { deleteWallet, markWalletMnemonicBackedUp } from './walletRows';
import { getWalletSecurityInfo } from './walletSecurity';

/**
 * 12 words here and 24 below: the tests count on Pi refusing this phrase and accepting the longer
 * one.
 */
const SHORT_PHRASE = 'test test test test test test test test test test test junk'.split(' ');
const LONG_PHRASE = [...Array(23).fill('abandon'), 'art'] as string[];
const EVM_KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
/**
 * The address expected for `EVM_KEY`.
 */
const EVM_ADDRESS = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const PIN = '123456';
const PASSWORD = 'old password';

/**
 * The changes are spread last and typed loosely, so a test can replace any member, even with a
 * value that must be refused.
 */
const hdRequest = (changes: object = {}): CreateWalletV2Request => ({
  name: 'W',
  walletType: WalletType.HD,
  mnemonicWords: LONG_PHRASE,
  security: { type: 'pin', pin: PIN },
  ...changes,
});
const createLegacyWallet = () =>
  createWallet({
    name: 'Old',
    password: PASSWORD,
    walletType: WalletType.HD,
    mnemonicWords: LONG_PHRASE,
  });

/**
 * Ordered by `sort`, so tests can rely on positions in the list.
 */
const listAccounts = () => db.select().from(walletAccounts).orderBy(walletAccounts.sort);
const readWallet = (id: string) => db.select().from(wallets).where(eq(wallets.id, id)).get();

beforeEach(async () => {
  resetSecureStore();
  resetDeviceOwner();
  await resetDatabase();
});

describe('creating', () => {
  test('a phrase gets its accounts on every default chain, index by index', async () => {
    // A fractional count is rounded down: 2.7 gives two accounts per chain.
    const { id } = await createWalletV2(hdRequest({ hdAccountCount: 2.7 }));
    const accounts = await listAccounts();
    // `sort` starts at 100 and rises by 10 through the chains of one index before the next index
    // begins. Pi of "Account 2" is the fifth entry: 100 + 4 × 10 = 140.
    expect(accounts.map(({ network, name, sort }) => [network, name, sort])).toEqual([
      [Network.ETHEREUM, 'Account 1', 100],
      [Network.PI, 'Account 1', 110],
      [Network.TRON, 'Account 1', 120],
      [Network.ETHEREUM, 'Account 2', 130],
      [Network.PI, 'Account 2', 140],
      [Network.TRON, 'Account 2', 150],
    ]);
    // The fourth entry is Ethereum's second account. Names count from 1 but derivation indexes
    // from 0, so "Account 2" has index 1 at the end of its path.
    expect(accounts[3]).toMatchObject({
      bip44_path: "m/44'/60'/0'/0/1",
      ext: { accountNamespace: 'eip155', derivationIndex: 1 },
    });
    const wallet = await readWallet(id);
    expect(wallet).toMatchObject({
      secure_store_key: null,
      ext: { securityVersion: 'v2', hasPin: true, hasBiometrics: false, pinKdfIterations: 100000 },
    });
    // With a PIN the wrapped key lies in `ext`, and secure storage stays empty.
    expect(secureItems.size).toBe(0);
    expect((await openWallet(id, { pins: [PIN] })).secret).toBe(LONG_PHRASE.join(' '));
  });

  test('a phrase that Pi refuses is a good wallet on the other chains', async () => {
    await createWalletV2(hdRequest({ mnemonicWords: SHORT_PHRASE }));
    expect((await listAccounts()).map(({ network }) => network)).toEqual([
      Network.ETHEREUM,
      Network.TRON,
    ]);
  });

  // The account count matters for "evm" only, where 12 is cut to 10. Pi makes one account though 3
  // are asked for, and Tron makes one when no count is given.
  test.each([
    ['evm', 12, Array(10).fill(Network.ETHEREUM)],
    ['pi', 3, [Network.PI]],
    ['tron', undefined, [Network.TRON]],
  ])('a wallet of the ecosystem %s', async (ecosystem, hdAccountCount, networks) => {
    await createWalletV2(hdRequest({ ecosystem, hdAccountCount }));
    expect((await listAccounts()).map(({ network }) => network)).toEqual(networks);
  });

  // Without a network, or with another EVM chain such as Base, the account is filed under
  // Ethereum. The same key on Tron gets an address of Tron's own form.
  test.each([
    [undefined, Network.ETHEREUM, 'evm', 'eip155', EVM_ADDRESS],
    [Network.BASE, Network.ETHEREUM, 'evm', 'eip155', EVM_ADDRESS],
    [Network.TRON, Network.TRON, 'tron', 'tron', expect.stringMatching(/^T/)],
  ])(
    'a private key for %s',
    async (privateKeyNetwork, network, ecosystem, accountNamespace, address) => {
      // The key ends in a line break, as a pasted one may; the stored key is expected without it.
      const { id } = await createWalletV2({
        name: 'K',
        walletType: WalletType.PRIVATE_KEY,
        privateKey: `${EVM_KEY}\n`,
        privateKeyNetwork,
        security: { type: 'biometrics' },
      });
      expect(await listAccounts()).toMatchObject([
        { name: 'Account 1', network, address, bip44_path: null, ext: { accountNamespace } },
      ]);
      expect((await readWallet(id))?.ext.ecosystem).toBe(ecosystem);
      // No credentials are passed, since a wallet without a PIN is opened by biometrics.
      expect(Object.values((await openWallet(id, {})).keys)).toEqual([EVM_KEY]);
    },
  );

  test('refusals store nothing', async () => {
    // The last two cases differ: "nonsense" has no known key form, while the other is a good key
    // in a form that Pi does not use.
    const refusals: [object, string][] = [
      [{ mnemonicWords: [] }, 'Mnemonic is required for HD wallet'],
      [{ ecosystem: 'solana' }, 'Unsupported network'],
      [{ ecosystem: 'pi', mnemonicWords: SHORT_PHRASE }, 'PI_MNEMONIC_INVALID'],
      [{ ecosystem: 'bitcoin' }, 'UNSUPPORTED_WALLET_ECOSYSTEM'],
      [{ walletType: WalletType.PRIVATE_KEY, privateKey: 'nonsense' }, 'Unsupported private key'],
      [
        { walletType: WalletType.PRIVATE_KEY, privateKey: EVM_KEY, privateKeyNetwork: Network.PI },
        'Unsupported private key',
      ],
    ];
    for (const [changes, message] of refusals) {
      await expect(createWalletV2(hdRequest(changes))).rejects.toThrow(message);
    }
    // Refusing the system prompt makes the key item fail to be stored. The error carries the step,
    // so a caller can tell this from other failures.
    setDeviceOwner({ answer: 'cancelled' });
    await expect(
      createWalletV2(hdRequest({ security: { type: 'biometrics' } })),
    ).rejects.toMatchObject({ walletStep: 'bind_biometrics' });
    // Checked once after all refusals, so a row or item left by any of them would show.
    expect(await db.select().from(wallets)).toEqual([]);
    expect(secureItems.size).toBe(0);
  });

  test('a secret is imported once, until its wallet is deleted', async () => {
    const { id } = await createWalletV2(hdRequest());
    await expect(createWalletV2(hdRequest())).rejects.toMatchObject({
      message: 'WALLET_ALREADY_EXISTS',
      walletStep: 'check_duplicate',
    });
    await deleteWallet(id);
    // Duplicates are found by account address. An account row that outlived its wallet would block
    // the import that follows.
    expect(await listAccounts()).toEqual([]);
    await createWalletV2(hdRequest());
  });
});

describe('opening', () => {
  test('a changed PIN opens the same keys, the old one nothing', async () => {
    const { id } = await createWalletV2(hdRequest());
    const before = await openWallet(id, { pins: [PIN] });
    // The PIN only wraps the master key, so a change leaves the master key and the ciphers under
    // it as they were.
    await changePin(id, PIN, '654321');
    await expect(unlockWithPin(id, PIN)).rejects.toThrow('WRONG_PIN');
    expect(await openWallet(id, { pins: ['654321'] })).toEqual(before);
  });

  test('biometrics can leave only a wallet with a PIN, and only with its key', async () => {
    const { id } = await createWalletV2(hdRequest({ security: { type: 'biometrics' } }));
    const masterKey = (await unlockWithBiometrics(id)) ?? '';
    // Without a PIN the biometric key is the only way in, and removing it would lock the wallet
    // for good.
    await expect(unbindBiometrics(id, masterKey)).rejects.toThrow('PIN_REQUIRED_BEFORE_UNBIND');
    await bindPin(id, masterKey, PIN);
    // 64 hexadecimal digits have the form of a master key but are not this wallet's. The refusal
    // must come before the item is removed, which the next line confirms.
    await expect(unbindBiometrics(id, 'ab'.repeat(32))).rejects.toThrow();
    expect(await unlockWithBiometrics(id)).toBe(masterKey);

    await unbindBiometrics(id, masterKey);
    expect(await unlockWithBiometrics(id)).toBeNull();
    expect(await unlockWithPin(id, PIN)).toBe(masterKey);
    expect(await readWallet(id)).toMatchObject({ secure_store_key: null });
  });

  test('changes made at the same time all stay', async () => {
    const { id } = await createWalletV2(hdRequest());
    const masterKey = await unlockWithPin(id, PIN);
    // All four touch the same `ext`. If each read it and wrote it back outside a transaction, the
    // last writer would erase the changes of the others.
    await Promise.all([
      bindPin(id, masterKey, '000000'),
      markWalletMnemonicBackedUp(id),
      bindBiometrics(id, masterKey),
      deferWalletSecurityUpgrade(id),
    ]);
    // The new PIN has to open the same master key, so its salt, cipher and iteration count must
    // have been stored together.
    expect(await unlockWithPin(id, '000000')).toBe(masterKey);
    expect((await readWallet(id))?.ext).toMatchObject({
      mnemonicBackedUp: true,
      hasBiometrics: true,
      securityUpgradeDeferred: true,
    });
  });

  test('a wallet without the parts it needs says so', async () => {
    // Three answers to an unknown id: the security info treats it as an older wallet, the PIN
    // finds nothing configured, and the backup mark is refused.
    expect(await getWalletSecurityInfo('none')).toEqual({ isV2: false });
    await expect(unlockWithPin('none', PIN)).rejects.toThrow('PIN_NOT_CONFIGURED');
    await expect(markWalletMnemonicBackedUp('none')).rejects.toThrow('WALLET_NOT_FOUND');
  });
});

describe('wallets of the password version', () => {
  test('open with their password and recover without it', async () => {
    const { id: walletId } = await createLegacyWallet();
    const check = (password: string, returnSecret = false) =>
      validateWalletPassword({ walletId, password, returnSecret });
    // The secret is handed out only on request; a correct password alone gives null.
    expect(await check(PASSWORD)).toEqual({ success: true, secret: null });
    // A wrong password is reported in the result and does not throw, even when the secret was
    // asked for.
    expect(await check('wrong', true)).toEqual({ success: false, secret: null });
    expect(await check('')).toEqual({ success: false, secret: null });
    // Recovery is given the wallet id and no password.
    expect(await recoverLegacyWalletSecret(walletId)).toBe(LONG_PHRASE.join(' '));
  });

  test.each([{ type: 'pin', pin: PIN }, { type: 'biometrics' }] as const)(
    'are upgraded to $type with the same keys',
    async (security) => {
      const { id: walletId } = await createLegacyWallet();
      const before = await openWallet(walletId, { password: PASSWORD });
      // Putting the upgrade off does not take the wallet off the pending list.
      await deferWalletSecurityUpgrade(walletId);
      expect(await listPendingMigrationWallets()).toEqual([
        { walletId, name: 'Old', walletType: WalletType.HD, status: 'v1' },
      ]);
      // The wrong password comes first, on the wallet that is then upgraded: a failed try must
      // leave it ready for another.
      const request = { walletId, security, legacyPassword: 'wrong' };
      await expect(migrateWalletToV2(request)).rejects.toThrow('WRONG_LEGACY_PASSWORD');

      await migrateWalletToV2({ ...request, legacyPassword: PASSWORD });
      // The PIN is passed in both cases; the biometric wallet has none and ignores it.
      expect(await openWallet(walletId, { pins: [PIN] })).toEqual(before);
      expect(await detectWalletSecurityVersion(walletId)).toBe('v2');
      expect(await isWalletSecurityUpgradeDeferred(walletId)).toBe(false);
      expect(await listPendingMigrationWallets()).toEqual([]);
      // The old password keys are gone. What remains is the biometric key, if that protection was
      // chosen.
      expect([...secureItems.keys()]).toEqual(security.type === 'pin' ? [] : [`bio_${walletId}`]);
      await expect(recoverLegacyWalletSecret(walletId)).rejects.toThrow(
        'LEGACY_RECOVERY_NOT_AVAILABLE',
      );
    },
  );

  test('keep their old keys until every cipher is proven', async () => {
    const { id: walletId } = await createLegacyWallet();
    // Copied before the upgrade, which removes these items.
    const oldItems = new Map(secureItems);
    await migrateWalletToV2({
      walletId,
      legacyPassword: PASSWORD,
      security: { type: 'pin', pin: PIN },
    });
    const masterKey = await unlockWithPin(walletId, PIN);
    // A finished upgrade has nothing left to clean, and even the right master key is turned away.
    await expect(completeLegacyCleanup({ walletId, masterKey })).rejects.toThrow(
      'NOT_CLEANUP_PENDING',
    );

    // Putting the old items back brings the pending state back: the wallet's old key is found
    // again, which counts even when the flag in `ext` is not set.
    for (const [key, item] of oldItems) secureItems.set(key, item);
    await expect(completeLegacyCleanup({ walletId, masterKey: 'ab'.repeat(32) })).rejects.toThrow(
      'INVALID_MASTER_KEY',
    );
    // The wrong master key must not cost a single old item. A PIN wallet adds none of its own, so
    // the sizes can be compared directly.
    expect(secureItems.size).toBe(oldItems.size);
    await completeLegacyCleanup({ walletId, masterKey });
    expect(secureItems.size).toBe(0);
  });
});

describe('adding accounts', () => {
  const credential = (passwordOrPin: string) => ({ kind: 'credential', passwordOrPin }) as const;

  test('the next EVM account follows the highest index, in the version of its wallet', async () => {
    const { id: walletId } = await createLegacyWallet();
    const add = (
      authorization: Parameters<typeof createNextDerivedEvmAccount>[0]['authorization'],
    ) => createNextDerivedEvmAccount({ walletId, authorization });
    // An empty credential, a wrong one and a master key are refused in different ways. An old
    // wallet has no master key yet, hence "LEGACY_PASSWORD_REQUIRED".
    await expect(add(credential(''))).rejects.toThrow('CREDENTIAL_REQUIRED');
    await expect(add(credential('wrong'))).rejects.toThrow('WRONG_PIN');
    await expect(add({ kind: 'masterKey', masterKey: 'ab' })).rejects.toThrow(
      'LEGACY_PASSWORD_REQUIRED',
    );
    // The first account has index 0, so the next is 1; the refused tries used up no index.
    expect(await add(credential(PASSWORD))).toMatchObject({ derivationIndex: 1 });
    await migrateWalletToV2({
      walletId,
      legacyPassword: PASSWORD,
      security: { type: 'pin', pin: PIN },
    });
    // Counting goes on across the upgrade, now with the PIN as credential: index 2, which also
    // ends the path.
    expect(await add(credential(PIN))).toMatchObject({
      derivationIndex: 2,
      bip44Path: "m/44'/60'/0'/0/2",
    });
    // Three accounts from creation, on Ethereum, Pi and Tron, and the two added here. The one
    // added before the upgrade must open with the new key as well.
    expect(Object.keys((await openWallet(walletId, { pins: [PIN] })).keys)).toHaveLength(5);
  });

  test('a wallet of one ecosystem gets back the account it lacks there, and no other', async () => {
    const { id: walletId } = await createWalletV2(hdRequest({ ecosystem: 'tron' }));
    const request = { walletId, authorization: credential(PIN) };
    await expect(createNextDerivedEvmAccount(request)).rejects.toThrow(
      'ECOSYSTEM_SINGLE_ACCOUNT_ONLY',
    );
    // Nothing is missing yet, so the call returns an empty list and the empty credential is not
    // objected to.
    expect(
      await createMissingHdNamespaceAccounts({ walletId, authorization: credential('') }),
    ).toEqual({ createdAccounts: [] });

    // Remembered before the rows are deleted, as the address to expect afterwards. The wallet's
    // own row stays and still holds the phrase.
    const [account] = await listAccounts();
    await db.delete(walletAccounts);
    const { createdAccounts } = await createMissingHdNamespaceAccounts(request);
    // Deriving from the same phrase gives the same address again, and no Ethereum or Pi account
    // comes with it.
    expect(createdAccounts).toMatchObject([{ network: Network.TRON, address: account?.address }]);
  });
});
