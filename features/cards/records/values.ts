import { isRecord } from '@/api/isRecord';

const AMOUNT = /^\d+(?:\.\d+)?$/;
const ID = /^[\w-]{8,64}$/;
const TX_HASH = /^0x[\da-f]{64}$/i;
const MAX_ITEMS = 200;

/** Every refusal of a record of the card service, with nothing more to tell. */
export function invalid(): never {
  throw new Error('UCARD_INVALID_RESPONSE');
}

export function record(value: unknown): Record<string, unknown> {
  return isRecord(value) ? value : invalid();
}

export function string(value: unknown, max = 4096): string {
  return typeof value === 'string' && value.length <= max ? value : invalid();
}

export function bool(value: unknown): boolean {
  return typeof value === 'boolean' ? value : invalid();
}

export function integer(value: unknown, max = Number.MAX_SAFE_INTEGER): number {
  const isInteger = typeof value === 'number' && Number.isSafeInteger(value);
  return isInteger && value >= 0 && value <= max ? value : invalid();
}

/** Like amounts, times stay the texts that were sent. */
export function time(value: unknown): string {
  const text = string(value, 64);
  return Number.isNaN(Date.parse(text)) ? invalid() : text;
}

export function amount(value: unknown): string {
  const text = string(value, 100);
  return AMOUNT.test(text) ? text : invalid();
}

export function items<Item>(value: unknown, parse: (item: unknown) => Item): Item[] {
  const isList = Array.isArray(value) && value.length <= MAX_ITEMS;
  return isList ? value.map((item) => parse(item)) : invalid();
}

/** Order numbers, request ids and revisions. */
export function id(value: unknown): string {
  const text = string(value, 64);
  return ID.test(text) ? text : invalid();
}

export function txHash(value: unknown): `0x${string}` {
  const text = string(value, 66);
  return TX_HASH.test(text) ? (text as `0x${string}`) : invalid();
}

export function oneOf<Value extends string>(values: readonly Value[]) {
  return (value: unknown): Value => values.find((known) => known === value) ?? invalid();
}

/** For fields whose null says something; a missing key is no null. */
export function orNull<Value>(value: unknown, parse: (sent: unknown) => Value): Value | null {
  return value === null ? null : parse(value);
}

/** For fields that older services leave out. */
export function optional<Value>(
  value: unknown,
  parse: (sent: unknown) => Value,
): Value | undefined {
  return value === undefined ? undefined : parse(value);
}
