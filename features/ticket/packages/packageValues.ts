/*
 * Holds the checks that the package parsers build on: they take unknown values and return them
 * typed, or throw. `readPage` first checks the page that was asked for and then the frame of the
 * answer. The items stay unknown, and each caller runs its own parser over them.
 */
import { ticketAmount, ticketId, ticketRecord, ticketTime } from '../ticketValues';
import { PACKAGE_QUERY_STATUSES, type TicketPackageQueryStatus } from './packageRecords';

/** Rules that all package answers share. */

export const PACKAGE_PAGE_SIZE = 20;
const LAST_PAGE = 1_000_000;
const MAX_NUMBER_LENGTH = 64;

export function invalidPackage(): Error {
  return new Error('Invalid Ticket package data');
}

export function oneOf<Value extends string>(values: readonly Value[], value: unknown): Value {
  const known = values.find((candidate) => candidate === value);
  if (known === undefined) throw invalidPackage();
  return known;
}

/** Null only where the service says so: a missing value is a fault. */
export function orNull<Value>(value: unknown, parse: (value: unknown) => Value): Value | null {
  return value === null ? null : parse(value);
}

export const positiveAmount = (value: unknown): string => ticketAmount(value, true);

export function packageId(value: unknown): string {
  return ticketId(value, invalidPackage().message);
}

export function packageNumber(value: unknown): string {
  if (typeof value !== 'string' || value.trim() === '' || value.length > MAX_NUMBER_LENGTH) {
    throw invalidPackage();
  }
  return value;
}

/** A date that exists, as in "2026-05-06". */
export function packageDay(value: unknown): string {
  // Midnight UTC is added so that `ticketTime` can judge the day; the first ten characters of its
  // result are the day again.
  return ticketTime(`${value}T00:00:00Z`).slice(0, 10);
}

export function requireTicketPackageQuery(
  page: number,
  status: TicketPackageQueryStatus = 'all',
): void {
  // The integer test turns away NaN, infinity and fractions; the range then runs from 1 to
  // 1,000,000.
  if (!Number.isSafeInteger(page) || page < 1 || page > LAST_PAGE) throw invalidPackage();
  oneOf(PACKAGE_QUERY_STATUSES, status);
}

/** Only a full page is followed by another one. */
export function readPage(value: unknown, page: number) {
  requireTicketPackageQuery(page);
  const answer = ticketRecord(value);
  const { items, nextPage } = answer;
  // On page 3 the next page may be 4 only with exactly 20 items; with 19 it must be null. A full
  // page may also be the last one.
  const isSound =
    answer.page === page &&
    Array.isArray(items) &&
    items.length <= PACKAGE_PAGE_SIZE &&
    (nextPage === null || (nextPage === page + 1 && items.length === PACKAGE_PAGE_SIZE));
  if (!isSound) throw invalidPackage();
  return { answer, page, nextPage: nextPage as number | null, items: items as unknown[] };
}
