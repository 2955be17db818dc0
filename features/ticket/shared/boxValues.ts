import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { ticketRecord, ticketTime } from '../ticketValues';

/** Of a box or an order; goes into paths as it is. */
const BOX_NO = /^[\w-]{1,64}$/;
const REQUEST_ID = /^[\w.:-]{8,64}$/;
const BOX_TIME =
  /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(?:\.\d{1,9})?(?:Z|[+-](?:[01]\d|2[0-3]):[0-5]\d)$/;
const BOX_STATUSES: readonly unknown[] = ['', 'sealed', 'opened'];
const MAX_PAGE = 1_000_000;
/** So many records come at a time. */
export const BOX_PAGE_SIZE = 20;

/** The steps of one box, or of one buyer's purchase, never overlap, whichever screen asks for them. */
export const serializeBoxOperation = createKeyedQueue();

/** For numbers that come with a link. */
export function isTicketBoxNo(value: string): boolean {
  return BOX_NO.test(value);
}

export function ticketBoxNo(value: unknown): string {
  return requireText(value, BOX_NO);
}

/** The key under which the service does a thing once, however often it is asked. */
export function boxRequestId(value: unknown): string {
  return requireText(value, REQUEST_ID);
}

/** Box times may have a fraction and an offset, and keep both. */
export function ticketBoxTime(value: unknown): string {
  const time = requireText(value, BOX_TIME);
  ticketTime(`${time.slice(0, 19)}Z`);
  if (Number.isNaN(Date.parse(time))) throw invalidBoxData();
  return time;
}

/** "" stands for boxes of every status. */
export function requireBoxPage(page: number, status: string): void {
  const isValid = Number.isInteger(page) && page >= 1 && page <= MAX_PAGE;
  if (!isValid || !BOX_STATUSES.includes(status)) throw invalidBoxData();
}

/**
 * One page of what the box service lists; only a full one is followed by another. Each kind of record
 * has its own `message`.
 */
export function readBoxPage(value: unknown, page: number, message: string) {
  const answer = ticketRecord(value);
  const { list, nextPage } = answer;
  const isSound =
    answer.page === page &&
    answer.pageSize === BOX_PAGE_SIZE &&
    answer.channel === '' &&
    Array.isArray(list) &&
    list.length <= BOX_PAGE_SIZE &&
    (nextPage === null || (nextPage === page + 1 && list.length === BOX_PAGE_SIZE));
  if (!isSound) throw new Error(message);
  return { answer, list: list as unknown[], nextPage: nextPage as number | null };
}

export function isWholeNumber(value: unknown, least: number): value is number {
  return Number.isSafeInteger(value) && (value as number) >= least;
}

function requireText(value: unknown, pattern: RegExp): string {
  if (typeof value !== 'string' || !pattern.test(value)) throw invalidBoxData();
  return value;
}

function invalidBoxData(): Error {
  return new Error('Invalid Ticket Box data');
}
