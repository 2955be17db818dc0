import { secp256k1 } from '@noble/curves/secp256k1.js';
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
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
  if (signer !== tronAddressToHex(transfer.fromAddress)) throw new Error('TRON_SIGNER_MISMATCH');
  const { bandwidth: _, ...transaction } = buildTronTransaction(transfer, block, feeLimit);
  return { ...transaction, signature: [signTransactionId(transaction.txID, privateKey)] };
}

function signTransactionId(txID: string, privateKey: string): string {
  const [parity, ...rAndS] = secp256k1.sign(hexToBytes(txID), tronPrivateKeyToBytes(privateKey), {
    prehash: false,
    format: 'recovered',
  });
  if (parity !== 0 && parity !== 1) throw new Error('TRON_SIGNATURE_INVALID');
  return `${bytesToHex(Uint8Array.from(rAndS))}0${parity}`;
}
