/*
 * Holds the small readers that the record parsers are built from. Each takes an unknown value and
 * returns it typed or throws one and the same error, so a parser needs no error handling of its
 * own. Some are readers themselves, while securityText, securityChoice and securityList are given
 * a limit or a list first and return the reader.
 */
import { isRecord } from '@/api/isRecord';

/** Accepts the value of one field, or refuses the whole record by throwing. */
export type SecurityField<T> = (value: unknown) => T;

/** Ids stay texts: the service's numbers may be longer than JavaScript's. */
const DECIMAL_ID = /^[1-9]\d{0,18}$/;
const TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(\.\d{1,9})?(Z|[+-]\d{2}:\d{2})$/;
const ADDRESS = /^0x[\da-f]{40}$/i;
const ZERO_ADDRESS = /^0x0{40}$/i;

export function securityInvalid(): Error {
  return new Error('ACCOUNT_SECURITY_INVALID_RESPONSE');
}

export function securityObject(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw securityInvalid();
  // A shallow copy: own properties come along, inherited ones do not, and nested objects are still
  // those of the answer.
  return { ...value };
}

/**
 * An empty text passes; callers that need content must check for it.
 */
export function securityText(maxLength = 512): SecurityField<string> {
  return (value) => {
    if (typeof value !== 'string' || value.length > maxLength) throw securityInvalid();
    return value;
  };
}

export function securityCount(value: unknown): number {
  // isSafeInteger is false for anything but a number, so '5' is refused, not converted.
  if (!Number.isSafeInteger(value) || Number(value) < 0) throw securityInvalid();
  return Number(value);
}

export function securityPositiveCount(value: unknown): number {
  const count = securityCount(value);
  if (count === 0) throw securityInvalid();
  return count;
}

export function securityFlag(value: unknown): boolean {
  if (typeof value !== 'boolean') throw securityInvalid();
  return value;
}

export function securityId(value: unknown): string {
  if (typeof value !== 'string' || !DECIMAL_ID.test(value)) throw securityInvalid();
  return value;
}

export function securityTime(value: unknown): string {
  // The pattern alone would let month 13 through, and Date.parse alone would take many other ways
  // to write a date.
  const isTime =
    typeof value === 'string' && TIMESTAMP.test(value) && !Number.isNaN(Date.parse(value));
  if (!isTime) throw securityInvalid();
  return value;
}

export function securityAddress(value: unknown): string {
  const isAddress = typeof value === 'string' && ADDRESS.test(value) && !ZERO_ADDRESS.test(value);
  if (!isAddress) throw securityInvalid();
  return value;
}

export function securityChoice<T extends string>(choices: readonly T[]): SecurityField<T> {
  return (value) => {
    const choice = choices.find((known) => known === value);
    if (choice === undefined) throw securityInvalid();
    return choice;
  };
}

export function securityList<T>(maxLength: number, item: SecurityField<T>): SecurityField<T[]> {
  return (value) => {
    if (!Array.isArray(value) || value.length > maxLength) throw securityInvalid();
    // Passes on the entry alone, without map's index. One bad entry refuses the whole list.
    return value.map((entry) => item(entry));
  };
}

/** A field that may be missing; null is a value, and breaks the field's rule like any other. */
export function optionalField<Name extends string, T>(
  record: Readonly<Record<string, unknown>>,
  name: Name,
  field: SecurityField<T>,
): { [key in Name]?: T } {
  return Object.hasOwn(record, name)
    ? ({ [name]: field(record[name]) } as { [key in Name]?: T })
    : {};
}
