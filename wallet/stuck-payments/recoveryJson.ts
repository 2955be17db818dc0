/*
 * Carries bigints through JSON, which would otherwise throw on them, for storing the journal and
 * comparing pending transactions.
 */
import { isRecord } from '@/api/isRecord';

/** JSON that keeps big integers: as {"recoveryBigInt": "12"}. */
export function encode(value: unknown): string {
  return JSON.stringify(value, (_key, item) =>
    typeof item === 'bigint' ? { recoveryBigInt: item.toString() } : item,
  );
}

export function decode(text: string): unknown {
  return JSON.parse(text, (_key, item) => {
    // Just an object with this single key and plain digits turns into a bigint. "-7" or a second
    // key leaves it an object.
    if (!isRecord(item) || Object.keys(item).length !== 1) return item;
    const digits = item.recoveryBigInt;
    return typeof digits === 'string' && /^\d+$/.test(digits) ? BigInt(digits) : item;
  });
}
