/*
 * Guards that narrow unknown values to the types of the swap service, and the one function that
 * turns a failed guard into an error. The guards themselves return false instead of throwing.
 */
import { maxUint256 } from 'viem';

/** Every answer of the swap service is taken whole or refused whole. */
export function requireResponse(isValid: boolean): asserts isValid {
  if (!isValid) throw new Error('SWAP_INVALID_RESPONSE');
}

export function isChainId(value: unknown): value is number {
  return Number.isSafeInteger(value) && (value as number) > 0;
}

/** An amount in base units, as a decimal text. */
export function isUint(value: unknown): value is string {
  // The order matters: the largest uint256 has 78 digits, so longer texts are dropped before the
  // pattern and BigInt see them.
  return (
    typeof value === 'string' &&
    value.length <= 78 &&
    /^(?:0|[1-9]\d*)$/.test(value) &&
    BigInt(value) <= maxUint256
  );
}

export function isPositiveUint(value: unknown): value is string {
  // Leading zeros are refused above, so "0" is the only way to write zero.
  return isUint(value) && value !== '0';
}

export function isContract(value: unknown): value is string {
  return typeof value === 'string' && /^0x[0-9a-f]{40}$/i.test(value);
}

/** A date text. */
export function isTime(value: unknown): value is string {
  return typeof value === 'string' && !Number.isNaN(Date.parse(value));
}

export function isSlippage(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 1 && (value as number) <= 500;
}

export function isListOf<Item>(
  value: unknown,
  isItem: (item: unknown) => item is Item,
): value is Item[] {
  // An empty list passes.
  return Array.isArray(value) && value.every(isItem);
}
