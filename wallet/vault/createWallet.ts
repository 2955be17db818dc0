/*
 * Creates a wallet of the older security version from a recovery phrase or a private key. The
 * input is first turned into a secret, a first address and a function that derives the accounts,
 * so the rest of the flow is the same for both kinds. Duplicate check, encryption and derivation
 * come before the first write; then the wallet's key and row are stored, and the accounts after
 * them.
 */
import { Network, WalletType } from '@/config/network';
import { isNetworkEnabled, NetworkConfigs } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import { secureStore } from '@/platform/secure-store/secureStore';
import { db } from '@/wallet/db/database';
import { newId } from '@/wallet/db/newId';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { wallets } from '@/wallet/db/schema';
import { encryptLegacyRecord } from './cipherRecord';
import { createAccount, type NewAccount } from './createAccount';
import { deriveFirstAccount, deriveInitialAccounts } from './derivation/hdAccounts';
import { describePrivateKeyAccount, privateKeyToAddress } from './derivation/privateKeyAccount';
import { getNetworkFromPrivateKey } from './privateKeyFormats';
import { inStep } from './storage/inStep';
import { legacyWalletKeyItem } from './storage/secureItems';
import { requireNewAddress } from './storage/uniqueAddress';

export interface CreateWalletRequest {
  name: string;
  password: string;
  walletType: WalletType;
  mnemonicWords?: readonly string[];
  privateKey?: string;
  mnemonicBackedUp?: boolean;
}

interface LegacyContents {
  secret: string;
  firstAddress: string;
  /**
   * A function, because accounts carry the wallet id, which is made only after the duplicate
   * check.
   */
  deriveAccounts: (walletId: string) => Promise<NewAccount[]>;
}

/**
 * A wallet of the older security version: its keys are opened by keys made from a password, each
 * kept in secure storage. New wallets are made by `createWalletV2`.
 */
export async function createWallet(request: CreateWalletRequest): Promise<{ id: string }> {
  const { name, password, walletType, mnemonicBackedUp = false } = request;
  // A watch-only wallet has no secret to encrypt, and without this line it would be treated as a
  // private key wallet.
  if (walletType === WalletType.WATCH) throw new Error('Not implemented watch-only wallet');
  if (!password) throw new Error('Password cannot be empty');
  const { secret, firstAddress, deriveAccounts } =
    walletType === WalletType.HD
      ? await readHdContents(request.mnemonicWords ?? [])
      : await readPrivateKeyContents(request.privateKey ?? '');
  // Only the first address is tested. A wallet that is already there is refused before any key is
  // derived from the password.
  await inStep('check_duplicate', () => requireNewAddress(firstAddress));

  const id = newId();
  const { record, key } = await inStep('encrypt_secret', () =>
    encryptLegacyRecord(secret, password),
  );
  // Derived before the wallet is written, so a failing derivation leaves nothing stored.
  const accounts = await inStep('save_accounts', () => deriveAccounts(id));
  await inStep('save_wallet', async () => {
    // As with accounts, the key is saved before the row that names it in `secure_store_key`.
    await secureStore.set(legacyWalletKeyItem(id), key);
    await db.insert(wallets).values({
      id,
      name,
      wallet_type: walletType,
      encrypted_secret: record,
      secure_store_key: legacyWalletKeyItem(id),
      created_at: nowTimestamp(),
      ext: walletType === WalletType.HD ? { mnemonicBackedUp } : {},
    });
  });
  await inStep('save_accounts', async () => {
    // One after another, in the order of derivation; each call derives a separate key from the
    // password.
    for (const account of accounts) await createAccount(account, password);
  });
  return { id };
}

async function readHdContents(words: readonly string[]): Promise<LegacyContents> {
  if (words.length === 0) throw new Error('Mnemonic is required for HD wallet');
  // The plan names no ecosystem or count, so the first account is the EVM one at index 0 and each
  // default chain gets a single account.
  const plan = { phrase: words.join(' ') };
  const first = await inStep('derive_address', () => deriveFirstAccount(plan));
  return {
    secret: plan.phrase,
    firstAddress: first.address,
    deriveAccounts: (walletId) => deriveInitialAccounts(plan, walletId, first),
  };
}

async function readPrivateKeyContents(privateKey: string): Promise<LegacyContents> {
  if (!privateKey) throw new Error('Private key is required for Private Key wallet');
  // The format of the key alone tells the network; the request has no field to choose one.
  const network = getNetworkFromPrivateKey(privateKey);
  if (!network) throw new Error('Unsupported private key');
  if (!isNetworkEnabled(network)) throw new Error('Unsupported network');
  const address = await inStep('derive_address', () => privateKeyToAddress(privateKey, network));
  if (!address) throw new Error('Failed to derive address from private key');
  // A key of any EVM network is named after Ethereum's symbol, while the account keeps the network
  // that was found.
  const { symbol } = NetworkConfigs[isEvm(network) ? Network.ETHEREUM : network];
  return {
    secret: privateKey,
    firstAddress: address,
    deriveAccounts: async (walletId) => [
      describePrivateKeyAccount({
        walletId,
        name: `${symbol} Account`,
        network,
        address,
        privateKey,
      }),
    ],
  };
}
