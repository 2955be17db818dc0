/*
 * Creates a wallet whose phrase or private key, and every account key, are encrypted under one
 * master key. The PIN never encrypts these secrets itself: it wraps the master key, and the
 * wrapped form is kept in the wallet row. With biometrics the master key is bound to a secure
 * storage item instead. Checking the input, refusing duplicates, deriving and sealing all come
 * first, so that the writes at the end have only finished rows to store.
 */
import { Network, WalletType } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { inTransaction } from '@/wallet/db/database';
import { newId } from '@/wallet/db/newId';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { type WalletRow, walletAccounts, wallets } from '@/wallet/db/schema';
import { isValidPiMnemonic } from '@/wallet/pi/keys';
import { encryptRecord } from './cipherRecord';
import { type NewAccount, sealAccount } from './createAccount';
import {
  deriveFirstAccount,
  deriveInitialAccounts,
  type HdWalletPlan,
} from './derivation/hdAccounts';
import {
  describePrivateKeyAccount,
  privateKeyToAddress,
  resolveImportNetwork,
} from './derivation/privateKeyAccount';
import { generateMasterKey } from './keyCipher';
import { inStep } from './storage/inStep';
import { wrapMasterKey } from './storage/pinWrap';
import { biometricKeyItem, withBiometricKey } from './storage/secureItems';
import { requireNewAddress } from './storage/uniqueAddress';
import { getWalletEcosystemFromNetwork, type WalletEcosystem } from './walletEcosystems';

export type WalletProtection = { type: 'pin'; pin: string } | { type: 'biometrics' };

interface HdWalletSecret {
  walletType: WalletType.HD;
  mnemonicWords: readonly string[];
  /**
   * Has an effect for EVM wallets and those without an ecosystem; other ecosystems get one account
   * whatever it says.
   */
  hdAccountCount?: number;
  ecosystem?: WalletEcosystem;
}

interface PrivateKeyWalletSecret {
  walletType: WalletType.PRIVATE_KEY;
  privateKey: string;
  /**
   * The caller's choice of network, handed to `resolveImportNetwork` together with the key.
   */
  privateKeyNetwork?: Network;
}

export type CreateWalletV2Request = (HdWalletSecret | PrivateKeyWalletSecret) & {
  name: string;
  mnemonicBackedUp?: boolean;
  onboardingSource?: 'create' | 'import';
  security: WalletProtection;
  /** Given by callers that bind biometrics to the same key afterwards. */
  masterKey?: string;
};

interface WalletContents {
  secret: string;
  /**
   * Left undefined by an HD request that names no ecosystem; null is also stored as undefined.
   */
  ecosystem: WalletEcosystem | null | undefined;
  deriveAccounts: (walletId: string) => Promise<NewAccount[]>;
}

/**
 * Makes a wallet under a random master key with all its accounts. Everything slow happens before
 * the first write, and the rows are stored together or not at all.
 */
export async function createWalletV2(request: CreateWalletV2Request): Promise<{ id: string }> {
  const { name, walletType, security, masterKey = generateMasterKey() } = request;
  // Needed early, because the account rows and the biometric item are both tied to this id.
  const id = newId();
  // Rejects bad input and known addresses before anything is encrypted.
  const { secret, ecosystem, deriveAccounts } = await readContents(request);
  const encrypted_secret = await inStep('encrypt_secret', () => encryptRecord(secret, masterKey));
  const isPinWallet = security.type === 'pin';
  // The result is spread into the row's ext; a biometric wallet has none, and spreading undefined
  // adds nothing.
  const pinWrap = isPinWallet
    ? await inStep('derive_pin_kek', () => wrapMasterKey(masterKey, security.pin))
    : undefined;
  const accounts = await inStep('save_accounts', async () => {
    const derived = await deriveAccounts(id);
    // Accounts are sealed side by side, and `Promise.all` keeps them in the order of derivation.
    return Promise.all(derived.map((account) => sealAccount(account, masterKey)));
  });
  // The protection shows in three places that must agree: a PIN wallet has no `secure_store_key`,
  // `hasPin` true and `hasBiometrics` false, and a biometric wallet the reverse.
  const wallet: WalletRow = {
    id,
    name,
    wallet_type: walletType,
    encrypted_secret,
    secure_store_key: isPinWallet ? null : biometricKeyItem(id),
    sort: 100,
    created_at: nowTimestamp(),
    ext: {
      securityVersion: 'v2',
      hasBiometrics: !isPinWallet,
      hasPin: isPinWallet,
      onboardingSource: request.onboardingSource,
      ecosystem: ecosystem ?? undefined,
      mnemonicBackedUp: request.mnemonicBackedUp ?? false,
      ...pinWrap,
    },
  };

  // Uses the transaction's own handle for both inserts; a write through the plain database handle
  // would not belong to it.
  const storeRows = () =>
    inTransaction(async (tx) => {
      await inStep('save_wallet', () => tx.insert(wallets).values(wallet));
      await inStep('save_accounts', () => tx.insert(walletAccounts).values(accounts));
    });
  // For biometrics the storing of the rows is passed in as a callback, so that binding the key and
  // writing the rows form one operation. A PIN wallet needs only the rows.
  await (isPinWallet
    ? storeRows()
    : inStep('bind_biometrics', () => withBiometricKey(id, masterKey, storeRows)));
  return { id };
}

function readContents(request: CreateWalletV2Request): Promise<WalletContents> {
  return request.walletType === WalletType.HD
    ? readHdContents(request)
    : readPrivateKeyContents(request);
}

async function readHdContents(wallet: HdWalletSecret): Promise<WalletContents> {
  const { mnemonicWords, ecosystem, hdAccountCount } = wallet;
  if (mnemonicWords.length === 0) throw new Error('Mnemonic is required for HD wallet');
  // Checked here because `findEcosystemChain` returns the Solana chain whether or not the network
  // is enabled.
  if (ecosystem === 'solana' && !isNetworkEnabled(Network.SOLANA)) {
    throw new Error('Unsupported network');
  }
  const phrase = mnemonicWords.join(' ');
  // A phrase that Pi cannot use is an error only when Pi was asked for. Without an ecosystem,
  // `listInitialChains` just leaves Pi out.
  if (ecosystem === 'pi' && !isValidPiMnemonic(phrase)) throw new Error('PI_MNEMONIC_INVALID');

  const plan: HdWalletPlan = { phrase, ecosystem, accountCount: hdAccountCount };
  // The account derived for the duplicate check is kept and passed on, which saves deriving it a
  // second time.
  const firstAccount = await inStep('check_duplicate', async () => {
    const account = await deriveFirstAccount(plan);
    await requireNewAddress(account.address);
    return account;
  });
  return {
    secret: phrase,
    ecosystem,
    deriveAccounts: (walletId) => deriveInitialAccounts(plan, walletId, firstAccount),
  };
}

async function readPrivateKeyContents(wallet: PrivateKeyWalletSecret): Promise<WalletContents> {
  const { privateKey, privateKeyNetwork } = wallet;
  if (!privateKey) throw new Error('Private key is required for Private Key wallet');
  const network = resolveImportNetwork(privateKey, privateKeyNetwork);
  const address = await inStep('check_duplicate', async () => {
    const derived = await privateKeyToAddress(privateKey, network);
    // An empty result must stop here, or the duplicate check would run without a real address.
    if (!derived) throw new Error('Failed to derive address');
    await requireNewAddress(derived);
    return derived;
  });
  return {
    secret: privateKey,
    ecosystem: getWalletEcosystemFromNetwork(network),
    // A single key gives a single account, always named "Account 1", unlike the symbol names of
    // `createWallet`.
    deriveAccounts: async (walletId) => [
      describePrivateKeyAccount({ walletId, name: 'Account 1', network, address, privateKey }),
    ],
  };
}
