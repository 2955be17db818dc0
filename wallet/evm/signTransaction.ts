import { secp256k1 } from '@noble/curves/secp256k1.js';
import {
  type Hex,
  keccak256,
  numberToHex,
  serializeTransaction,
  type TransactionSerializable,
} from 'viem';

/** Signs without the library's account module, which brings nine word lists along. */
export function signEvmTransaction(
  privateKey: Uint8Array,
  transaction: TransactionSerializable,
): Hex {
  const digest = keccak256(serializeTransaction(transaction), 'bytes');
  const bytes = secp256k1.sign(digest, privateKey, { prehash: false, format: 'recovered' });
  const { r, s, recovery } = secp256k1.Signature.fromBytes(bytes, 'recovered');
  const yParity = recovery === 1 ? 1 : 0;
  return serializeTransaction(transaction, {
    r: numberToHex(r, { size: 32 }),
    s: numberToHex(s, { size: 32 }),
    yParity,
    v: BigInt(27 + yParity),
  });
}
