import type { Hex } from 'viem';
import { isRecord } from '@/api/isRecord';

/** A node's answer that must be an object. */
export function row(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw rpcInvalid();
  return value;
}

/** A node's quantity, as in "0x1b4". */
export function uint(value: unknown): bigint {
  if (typeof value !== 'string' || !/^0x[\da-f]+$/i.test(value)) throw rpcInvalid();
  return BigInt(value);
}

export function isTransactionHash(value: unknown): value is Hex {
  return typeof value === 'string' && /^0x[\da-f]{64}$/i.test(value);
}

/** Hashes are kept and compared in lower case. */
export function requireTransactionHash(value: unknown): Hex {
  if (!isTransactionHash(value)) throw new Error('RECOVERY_HASH_INVALID');
  return value.toLowerCase() as Hex;
}

export function rpcInvalid(): Error {
  return new Error('RECOVERY_RPC_INVALID');
}
