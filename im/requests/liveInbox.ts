/*
 * Reads the user's inbox of live notices page by page and marks notices as read. Input is checked
 * before it is sent and answers are checked as a whole: one bad item fails its page, so callers
 * never work with half a page. Both calls run under the caller's scope and share one time limit. A
 * reader passes `nextCursor` back as `cursor` until it is null.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../model/fieldChecks';
import { isCount, isDateText, isFilledText } from './answers';
import type { ImRequestOptions } from './imRequest';
import type { ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { imRequestFailureStatus } from './requestRecovery';
import { scopedImRequest } from './scopedImRequest';

/** Tells the user that a room went on air. */
export interface ImLiveNotice {
  readonly id: string;
  readonly roomId: string;
  /** The room's. */
  readonly name: string;
  readonly type: (typeof TYPES)[number];
  readonly creatorUserId: string;
  /** Both are date texts; null while the notice is unread. */
  readonly time: string;
  readonly readAt: string | null;
}

export interface ImLiveInboxPage {
  readonly items: readonly ImLiveNotice[];
  /** On all pages. */
  readonly unreadCount: number;
  /** Null on the last page. */
  readonly nextCursor: string | null;
}

const PATH = `${IM_ROOT}/live-rooms/inbox`;
const TIMEOUT_MS = 15_000;
const TYPES = ['official', 'group', 'personal'] as const;
const PAGE_SIZE = 20;
export const MAX_LIVE_INBOX_PAGE = 100;
/**
 * One to 19 digits without a leading zero, so '0' and '007' fail. Ids stay text because numbers of
 * that length lose digits in JavaScript.
 */
const NOTICE_ID = /^[1-9]\d{0,18}$/;

export async function listImLiveInbox(
  query: { readonly limit?: number; readonly cursor?: string },
  scope: ImRequestScope,
): Promise<ImLiveInboxPage> {
  const { limit = PAGE_SIZE, cursor } = query;
  if (!Number.isInteger(limit) || limit < 1 || limit > MAX_LIVE_INBOX_PAGE) {
    throw new Error('Invalid inbox limit');
  }
  // An empty cursor is left out, which asks for the first page.
  const searchParams = { limit, ...(cursor && { cursor }) };
  return parsePage(await call(PATH, { searchParams }, scope), limit, cursor);
}

/** Gives how many are unread now. */
export async function readImLiveInbox(
  ids: readonly string[],
  scope: ImRequestScope,
): Promise<number> {
  // The count is taken before duplicates go: 101 ids fail even if they are all the same. An empty
  // list fails too, so callers with nothing to mark must not call.
  const areValid = ids.length >= 1 && ids.length <= MAX_LIVE_INBOX_PAGE && ids.every(isNoticeId);
  if (!areValid) throw new Error('Invalid inbox IDs');
  const json = { ids: [...new Set(ids)] };
  const answer = await call(`${PATH}/read`, { method: 'POST', json }, scope);
  if (!isRecord(answer) || !isCount(answer.unreadCount)) {
    throw new Error('Invalid live inbox unread count');
  }
  return answer.unreadCount;
}

/** Whether the failure says that this service has no live inbox. */
export function isImLiveInboxUnavailable(error: unknown): boolean {
  return imRequestFailureStatus(error) === 404;
}

function call(path: string, options: ImRequestOptions, scope: ImRequestScope): Promise<unknown> {
  // The time limit stands after the spread and so wins over one in the options.
  return scopedImRequest(scope, path, { ...options, timeout: TIMEOUT_MS });
}

function parsePage(answer: unknown, limit: number, sentCursor = ''): ImLiveInboxPage {
  // An answer that isn't a record becomes an empty one, which then fails the checks below with the
  // same error as any other bad page.
  const page = isRecord(answer) ? answer : {};
  const { items, unreadCount, nextCursor } = page;
  // A cursor equal to the one just sent is refused, since a reader that follows it would ask for
  // the same page forever.
  const isCursor =
    nextCursor === null ||
    (typeof nextCursor === 'string' && nextCursor !== '' && nextCursor !== sentCursor);
  if (!Array.isArray(items) || items.length > limit || !isCount(unreadCount) || !isCursor) {
    throw new Error('Invalid live inbox page');
  }
  const notices = items.filter(isNotice);
  const ids = new Set(notices.map(({ id }) => id));
  // Catches bad and repeated items at once. Of three items, one malformed leaves two ids, and so
  // does one id that appears twice; either way 2 isn't 3.
  if (ids.size !== items.length) throw new Error('Invalid live inbox item');
  // An empty page is fine only as the last one. With a cursor it could keep a reader going without
  // bringing anything.
  if (nextCursor !== null && items.length === 0) throw new Error('Empty live inbox cursor page');
  return { items: notices, unreadCount, nextCursor };
}

function isNotice(value: unknown): value is ImLiveNotice {
  return (
    isRecord(value) &&
    isNoticeId(value.id) &&
    isFilledText(value.roomId) &&
    typeof value.name === 'string' &&
    isOneOf(value.type, TYPES) &&
    isFilledText(value.creatorUserId) &&
    isDateText(value.time) &&
    (value.readAt === null || isDateText(value.readAt))
  );
}

function isNoticeId(id: unknown): id is string {
  return typeof id === 'string' && NOTICE_ID.test(id);
}
