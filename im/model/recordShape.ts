import { isRecord } from '@/api/isRecord';

type Test = (value: unknown) => boolean;

/** One test for each field, so that none is forgotten. */
export type RecordShape<T> = { readonly [Name in keyof T]-?: Test };

export function hasShape<T extends object>(value: unknown, shape: RecordShape<T>): value is T {
  return (
    isRecord(value) &&
    Object.entries<Test>(shape as Record<string, Test>).every(([name, test]) => test(value[name]))
  );
}

export function isOptional(test: Test): Test {
  return (value) => value === undefined || test(value);
}

export function isListOf(test: Test, max = Number.POSITIVE_INFINITY): Test {
  return (value) => Array.isArray(value) && value.length <= max && value.every(test);
}

/** For fields that whoever uses them checks. */
export function isAnything(): boolean {
  return true;
}

export function isText(value: unknown): value is string {
  return typeof value === 'string';
}

export function isFlag(value: unknown): value is boolean {
  return typeof value === 'boolean';
}

/** A whole number within the bounds. */
export function isBetween(least: number, most = Number.MAX_SAFE_INTEGER): Test {
  return (value) => Number.isSafeInteger(value) && Number(value) >= least && Number(value) <= most;
}
