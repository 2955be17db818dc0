/*
 * Turns a stored account into a signer that keeps the private key in a closure and hands out just
 * an address and a `sign` function. The account's row is checked before the key is unlocked, and
 * the unlocked key is then checked against the expected address. Each signature also needs a live
 * turn from `withEvmSendLock`.
 */
import { eq } from 'drizzle-orm';
import type { Hex, TransactionSerializable } from 'viem';
import { WalletType } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { unlockAccountKey, type WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { isSameHex } from './isSameHex';
import { parseEvmPrivateKey, privateKeyToEvmAddress } from './keys';
import { signEvmTransaction } from './signTransaction';
import { type EvmSendTurn, requireEvmSendTurn } from './withEvmSendLock';

interface EvmSignerRequest {
  accountId: string;
  walletId: string;
  /** Whose key is expected, in any letter case. */
  address: string;
  authentication: WalletAuthentication;
  /** Throws once the caller's scope has changed; no key is opened after that. */
  requireCurrent: () => void;
}

export interface EvmSigner {
  address: string;
  /** Only in the address's own turn. */
  sign: (transaction: TransactionSerializable, turn: EvmSendTurn) => Hex;
}

/** Opens an account's key for one payment; the key itself never leaves this module. */
export async function unlockEvmSigner(request: EvmSignerRequest): Promise<EvmSigner> {
  request.requireCurrent();
  await requireSigningAccount(request);
  // Asked again because the scope may have changed during the database lookup.
  request.requireCurrent();
  const secret = await unlockAccountKey(request);
  const key = parseEvmPrivateKey(secret);
  const address = privateKeyToEvmAddress(secret);
  if (!key || !address) throw signerUnavailable();
  // The row's address was compared earlier, but only the address derived from the key proves that
  // the key belongs to it.
  if (!isSameHex(address, request.address)) throw new Error('EVM_SIGNER_MISMATCH');
  return {
    address,
    sign: (transaction, turn) => {
      // The turn must be the very object registered for this chain and address. One for another
      // chain, or one whose task has ended, is refused.
      requireEvmSendTurn(turn, { chainId: transaction.chainId, address });
      return signEvmTransaction(key, transaction);
    },
  };
}

async function requireSigningAccount({
  accountId,
  walletId,
  address,
}: EvmSignerRequest): Promise<void> {
  const account = await db
    .select()
    .from(walletAccounts)
    .where(eq(walletAccounts.id, accountId))
    .get();
  // With no row, `account?.wallet_id` is undefined and matches no wallet, so the later terms
  // aren't evaluated.
  const canSign =
    account?.wallet_id === walletId &&
    account.wallet_type !== WalletType.WATCH &&
    isEvm(account.network) &&
    Boolean(account.encrypted_private_key) &&
    isSameHex(account.address, address);
  if (!canSign) throw signerUnavailable();
}

/**
 * One error for several causes, so callers can't tell a missing account from a watched one or an
 * unreadable key.
 */
function signerUnavailable(): Error {
  return new Error('EVM_SIGNER_UNAVAILABLE');
}
