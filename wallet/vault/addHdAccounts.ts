/*
 * Adds accounts to an HD wallet that already exists, either the next EVM account or the one
 * account that a wallet of a single ecosystem lacks. Both ways read the wallet and its rows first,
 * settle the derivation index from them, and only then open the phrase, derive the key and store
 * the account. The security version of the wallet decides how the phrase is opened and how the new
 * key is sealed; that choice is made in one place and handed on as a store function.
 */
import { eq } from 'drizzle-orm';
import { Network, WalletType } from '@/config/network';
import { db } from '@/wallet/db/database';
import { type WalletAccountRow, type WalletRow, walletAccounts, wallets } from '@/wallet/db/schema';
import { mnemonicToEvmAccount } from '@/wallet/evm/keys';
import { getNextEvmDerivationIndex } from './accountNumbers';
import { createAccount, createAccountV2, type NewAccount } from './createAccount';
import { describeHdAccount, FIRST_SORT, SORT_STEP } from './derivation/hdAccounts';
import { findEcosystemChain } from './derivation/hdChains';
import { validateWalletPassword } from './legacyPassword';
import { findMissingHdNamespaceDerivations, type MissingHdDerivation } from './missingHdAccounts';
import { decryptWalletSecretV2, unlockWithPin } from './unlockWallet';
import { getWalletEcosystemFromExt } from './walletEcosystems';
import { isWalletSecureV2 } from './walletSecurity';

/**
 * A master key serves wallets of security version 2 only; `openPhrase` turns it down for the older
 * version.
 */
export type HdAccountAuthorization =
  /** The PIN, or the password of a wallet of the older security version. */
  { kind: 'credential'; passwordOrPin: string } | { kind: 'masterKey'; masterKey: string };

interface HdAccountRequest {
  walletId: string;
  authorization: HdAccountAuthorization;
}

export interface CreatedHdAccount extends MissingHdDerivation {
  accountId: string;
  address: string;
}

/** An opened phrase, and the way in which this wallet stores a new account. */
interface OpenPhrase {
  phrase: string;
  /**
   * Already bound to the master key or password that opened the phrase, so the new account is
   * sealed in the same way as the wallet.
   */
  store: (account: NewAccount) => Promise<string>;
}

/**
 * Derives at one past the highest EVM index of the wallet: with accounts at 0 and 2, the new one
 * gets index 3, the name "Account 4" and sort 130. Wallets bound to an ecosystem other than EVM
 * are refused, while those without an ecosystem are accepted.
 */
export async function createNextDerivedEvmAccount({
  walletId,
  authorization,
}: HdAccountRequest): Promise<{
  accountId: string;
  address: string;
  derivationIndex: number;
  bip44Path: string | null;
}> {
  // Comes before any read, so an empty credential fails without touching the database.
  requireComplete(authorization);
  const ecosystem = getWalletEcosystemFromExt((await readHdWallet(walletId)).ext);
  const accounts = await readAccounts(walletId);
  if (ecosystem && ecosystem !== 'evm') throw new Error('ECOSYSTEM_SINGLE_ACCOUNT_ONLY');

  const index = getNextEvmDerivationIndex(accounts, walletId);
  const { phrase, store } = await openPhrase(walletId, authorization);
  const derived = await mnemonicToEvmAccount(phrase, index);
  const newAddress = derived.address.toLowerCase();
  // Stored addresses may differ in case or carry spaces, so both sides are normalised before
  // comparing. Only rows of this wallet are looked at.
  if (accounts.some(({ address }) => address.trim().toLowerCase() === newAddress)) {
    throw new Error('ACCOUNT_ALREADY_EXISTS');
  }
  const sort = FIRST_SORT + SORT_STEP * index;
  const account = describeHdAccount({ walletId, network: Network.ETHEREUM, index, sort, derived });
  return {
    accountId: await store(account),
    address: derived.address,
    derivationIndex: index,
    bip44Path: account.fields.bip44_path,
  };
}

/** Gives a wallet of one ecosystem the account that it lacks there; asks for nothing if it has it. */
export async function createMissingHdNamespaceAccounts({
  walletId,
  authorization,
}: HdAccountRequest): Promise<{ createdAccounts: CreatedHdAccount[] }> {
  const ecosystem = getWalletEcosystemFromExt((await readHdWallet(walletId)).ext);
  const accounts = await readAccounts(walletId);
  const chain = ecosystem && findEcosystemChain(ecosystem);
  // A wallet without an ecosystem, or of the EVM one, has no chain here and ends with an empty
  // result.
  const [missing] = findMissingHdNamespaceDerivations(walletId, accounts, {
    enabledMainNetworks: chain ? [chain.network] : [],
  });
  if (!chain || !missing) return { createdAccounts: [] };

  // Checked only now, because a wallet that lacks nothing needs no credential.
  requireComplete(authorization);
  const { phrase, store } = await openPhrase(walletId, authorization);
  const { network, derivationIndex } = missing;
  const derived = await chain.derive(phrase, derivationIndex);
  // Places the account after all others: sorts 100 and 110 give 120. The 0 keeps the maximum
  // finite when the wallet has no rows, and the account then gets 10.
  const sort = Math.max(0, ...accounts.map((account) => account.sort)) + SORT_STEP;
  const accountId = await store(
    describeHdAccount({ walletId, network, index: derivationIndex, sort, derived }),
  );
  return { createdAccounts: [{ accountId, address: derived.address, network, derivationIndex }] };
}

function requireComplete(authorization: HdAccountAuthorization): void {
  const { kind } = authorization;
  const key = kind === 'credential' ? authorization.passwordOrPin : authorization.masterKey;
  if (!key) throw new Error('CREDENTIAL_REQUIRED');
}

/**
 * Fails for an unknown id and for a wallet that has no phrase to derive from, before anything is
 * unlocked.
 */
async function readHdWallet(walletId: string): Promise<WalletRow> {
  const wallet = await db.select().from(wallets).where(eq(wallets.id, walletId)).get();
  if (!wallet) throw new Error('WALLET_NOT_FOUND');
  if (wallet.wallet_type !== WalletType.HD) throw new Error('HD_WALLET_REQUIRED');
  return wallet;
}

function readAccounts(walletId: string): Promise<WalletAccountRow[]> {
  return db.select().from(walletAccounts).where(eq(walletAccounts.wallet_id, walletId));
}

async function openPhrase(
  walletId: string,
  authorization: HdAccountAuthorization,
): Promise<OpenPhrase> {
  if (await isWalletSecureV2(walletId)) {
    // A PIN is first exchanged for the master key; a caller that already holds the key skips that
    // step.
    const masterKey =
      authorization.kind === 'masterKey'
        ? authorization.masterKey
        : await unlockWithPin(walletId, authorization.passwordOrPin);
    return {
      phrase: await decryptWalletSecretV2(walletId, masterKey),
      store: (account) => createAccountV2(account, masterKey),
    };
  }
  if (authorization.kind !== 'credential') throw new Error('LEGACY_PASSWORD_REQUIRED');
  const password = authorization.passwordOrPin;
  const { secret } = await validateWalletPassword({ walletId, password, returnSecret: true });
  // A check that passes without handing back the secret also ends here, since nothing can be
  // derived without it.
  if (!secret) throw new Error('WRONG_PIN');
  return { phrase: secret, store: (account) => createAccount(account, password) };
}
