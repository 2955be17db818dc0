/*
 * Turns a transfer into the signed object that a node accepts: it checks that the key belongs to
 * the sender, builds the transaction on the given block and signs its id.
 */
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
import { signRecoverable } from '@/wallet/signRecoverable';
import { tronAddressToHex } from './address';
import { privateKeyToTronAddress, tronPrivateKeyToBytes } from './keys';
import {
  buildTronTransaction,
  type TronBlockRef,
  type TronTransaction,
  type TronTransfer,
} from './transaction';

/** Exactly what a node takes as a broadcast. */
export type SignedTronTransaction = Omit<TronTransaction, 'bandwidth'> & { signature: [string] };

export async function signTronTransfer(
  transfer: TronTransfer,
  block: TronBlockRef,
  feeLimit: bigint,
  privateKey: string,
): Promise<SignedTronTransaction> {
  const signer = tronAddressToHex(privateKeyToTronAddress(privateKey));
  // Both sides are compared in hexadecimal, so the way `fromAddress` is written does not matter.
  if (signer !== tronAddressToHex(transfer.fromAddress)) throw new Error('TRON_SIGNER_MISMATCH');
  // `bandwidth` is our own estimate and no part of what is sent.
  const { bandwidth: _, ...transaction } = buildTronTransaction(transfer, block, feeLimit);
  return { ...transaction, signature: [signTransactionId(transaction.txID, privateKey)] };
}

function signTransactionId(txID: string, privateKey: string): string {
  const { r, s, recovery } = signRecoverable(hexToBytes(txID), tronPrivateKeyToBytes(privateKey));
  // The suffix below has room for one digit, 00 or 01.
  if (recovery !== 0 && recovery !== 1) throw new Error('TRON_SIGNATURE_INVALID');
  return `${bytesToHex(r)}${bytesToHex(s)}0${recovery}`;
}
