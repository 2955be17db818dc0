import BigNumber from 'bignumber.js';
import { isRecord } from '@/api/isRecord';

const AMOUNT = /^\d{1,28}(?:\.\d{1,18})?$/;
const ID = /^[1-9]\d{0,18}$/;
const MAX_ID = 9223372036854775807n;
const DAY = /^\d{4}-\d{2}-\d{2}$/;
const PAGE_SIZE = 20;
const LAST_PAGE = 1_000_000;
const TIME = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}Z$/;

export function ticketRecord(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw new Error('Invalid Ticket data');
  return value;
}

/** Like every amount and time of a Ticket answer, it stays the text that was sent. */
export function ticketAmount(value: unknown, positive = false): string {
  const isAmount = typeof value === 'string' && AMOUNT.test(value);
  if (!isAmount || (positive && BigNumber(value).isZero())) {
    throw new Error('Invalid Ticket amount');
  }
  return value;
}

/** A number by which the service names a record; each kind of record has its own `message`. */
export function ticketId(value: unknown, message: string): string {
  if (typeof value !== 'string' || !ID.test(value) || BigInt(value) > MAX_ID) {
    throw new Error(message);
  }
  return value;
}

/** A date that exists, as in "2026-05-06"; each kind of record has its own `message`. */
export function ticketDay(value: unknown, message: string): string {
  if (typeof value !== 'string' || !DAY.test(value)) throw new Error(message);
  return ticketTime(`${value}T00:00:00Z`).slice(0, 10);
}

/** One page of a list that comes by twenties: only a full page is followed by another one. */
export function ticketPage(value: unknown, page: number, message: string) {
  const { page: sentPage, nextPage, items } = ticketRecord(value);
  const isSound =
    isTicketPage(page) &&
    sentPage === page &&
    Array.isArray(items) &&
    items.length <= PAGE_SIZE &&
    (nextPage === null || (nextPage === page + 1 && items.length === PAGE_SIZE));
  if (!isSound) throw new Error(message);
  return { page, nextPage: nextPage as number | null, items: items as unknown[] };
}

export function isTicketPage(page: number): boolean {
  return Number.isSafeInteger(page) && page >= 1 && page <= LAST_PAGE;
}

/** A whole UTC second that exists: no 30 February, no hour 24. */
export function ticketTime(value: unknown): string {
  if (typeof value !== 'string' || !TIME.test(value) || !isRealInstant(value)) {
    throw new Error('Invalid Ticket time');
  }
  return value;
}

function isRealInstant(text: string): boolean {
  const date = new Date(text);
  return !Number.isNaN(date.getTime()) && date.toISOString() === text.replace('Z', '.000Z');
}
