import { isRecord } from '@/api/isRecord';

/** A record of the service. Whoever shows a field checks it, unless its type here says that it is checked. */
export type ImRecord = Readonly<Record<string, unknown>>;

/** An answer as a record; one without fields for anything else. */
export function toRecord(answer: unknown): ImRecord {
  return isRecord(answer) ? answer : {};
}

/** A record within an answer; undefined when there is none. */
export function recordIn(answer: unknown, field: string): ImRecord | undefined {
  const value = isRecord(answer) ? answer[field] : undefined;
  return isRecord(value) ? value : undefined;
}

/** The records of a list within an answer; a list that is missing has none. */
export function recordsIn(answer: unknown, field: string): readonly ImRecord[] {
  const list = isRecord(answer) ? answer[field] : undefined;
  return Array.isArray(list) ? list.filter(isRecord) : [];
}

export function isFilledText(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '';
}

/** A whole number from 0. */
export function isCount(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 0;
}

export function isDateText(value: unknown): value is string {
  return typeof value === 'string' && Number.isFinite(Date.parse(value));
}
