import {
  bytesToHex,
  type Hex,
  keccak256,
  serializeTransaction,
  type TransactionSerializable,
} from 'viem';
import { signRecoverable } from '@/wallet/signRecoverable';

/** Signs without the library's account module, which brings nine word lists along. */
export function signEvmTransaction(
  privateKey: Uint8Array,
  transaction: TransactionSerializable,
): Hex {
  const digest = keccak256(serializeTransaction(transaction), 'bytes');
  const { r, s, recovery } = signRecoverable(digest, privateKey);
  return serializeTransaction(transaction, {
    r: bytesToHex(r),
    s: bytesToHex(s),
    yParity: recovery,
    v: BigInt(27 + recovery),
  });
}
