/*
 * Turns unknown answers about private chats into typed records, or throws an error that names the
 * part at fault. A page of requests is parsed entry by entry, and each entry first passes the same
 * permission check as a single governance answer. The results are built from named fields, so
 * whatever else the service sends does not get through.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../model/fieldChecks';
import { isCount, isDateText, toRecord } from './answers';

/**
 * The type, the check and the copying of the flags are all derived from this list. A name added
 * here becomes a required boolean, and answers without it are refused.
 */
const FLAGS = [
  'allowedByMe',
  'allowedByPeer',
  'canReceiveDirectly',
  'incomingRequest',
  'canSendAttachments',
  'canCall',
  'readReceipts',
  'typingIndicators',
  'onlineVisible',
] as const;
const REQUEST_STATUSES = ['none', 'request', 'allowed', 'ignored', 'revoked', 'expired'] as const;

/** What two people allow each other in their private chat; all times are ISO 8601. */
export interface ImPrivateGovernance extends Readonly<Record<(typeof FLAGS)[number], boolean>> {
  /** A decision names the version that it is based on. */
  readonly permissionVersion: number;
  readonly requestStatus: (typeof REQUEST_STATUSES)[number];
  readonly serverNow: string;
  readonly requestExpiresAt?: string;
  /** What is older has been cleared. */
  readonly historyClearedAt?: string;
}

export interface ImPrivatePrivacy {
  readonly readReceipts: boolean;
  readonly onlineVisible: boolean;
  readonly typingIndicators: boolean;
  readonly version: number;
}

interface RequestPreview {
  readonly messageId: string;
  readonly text: string;
  readonly sentAt: string;
}

/** Someone who would like to write to the user. */
export interface ImPrivateRequest extends ImPrivateGovernance {
  readonly userId: string;
  readonly socialUid: string;
  readonly name: string;
  /** Their first messages. */
  readonly preview: readonly RequestPreview[];
}

export interface ImPrivateRequestPage {
  readonly requests: readonly ImPrivateRequest[];
  readonly nextCursor?: string;
  readonly hasMore: boolean;
}

export function parsePrivateGovernance(answer: unknown): ImPrivateGovernance {
  // These three are taken out as constants so that TypeScript can narrow them through `isValid`;
  // the flags and the optional dates stay in `record`.
  const { permissionVersion, serverNow, requestStatus, ...record } = toRecord(answer);
  const { requestExpiresAt, historyClearedAt } = record;
  const isValid =
    FLAGS.every((name) => typeof record[name] === 'boolean') &&
    isCount(permissionVersion) &&
    isDateText(serverNow) &&
    isOneOf(requestStatus, REQUEST_STATUSES);
  if (!isValid) throw new Error('Invalid private permission response');
  // Undefined passes and null does not. The dates have messages of their own, apart from the one
  // for the required fields.
  if (!isOptionalDate(requestExpiresAt)) throw new Error('Invalid private request expiry');
  if (!isOptionalDate(historyClearedAt)) throw new Error('Invalid private history cutoff');
  const flags = Object.fromEntries(FLAGS.map((name) => [name, record[name]])) as Record<
    (typeof FLAGS)[number],
    boolean
  >;
  // Absent dates are left out as keys instead of being set to undefined.
  return {
    ...flags,
    permissionVersion,
    requestStatus,
    serverNow,
    ...(requestExpiresAt !== undefined && { requestExpiresAt }),
    ...(historyClearedAt !== undefined && { historyClearedAt }),
  };
}

export function parsePrivatePrivacy(answer: unknown): ImPrivatePrivacy {
  const { readReceipts, onlineVisible, typingIndicators, version } = toRecord(answer);
  const isValid =
    typeof readReceipts === 'boolean' &&
    typeof onlineVisible === 'boolean' &&
    typeof typingIndicators === 'boolean' &&
    isCount(version);
  if (!isValid) throw new Error('Invalid private privacy response');
  return { readReceipts, onlineVisible, typingIndicators, version };
}

export function parsePrivateRequestPage(answer: unknown): ImPrivateRequestPage {
  const { requests, hasMore, nextCursor } = toRecord(answer);
  if (!Array.isArray(requests)) throw new Error('Invalid private requests response');
  // One bad entry makes the whole page fail, since `parseRequest` throws and nothing here catches
  // it.
  const parsed = requests.map(parseRequest);
  // A cursor is text made of digits: "7" passes, while "x1", the empty text and the number 7 do
  // not. It stays text, so long cursors lose no digits.
  const isCursorValid =
    nextCursor === undefined || (typeof nextCursor === 'string' && /^\d+$/.test(nextCursor));
  // Another page without a cursor could not be asked for, so that pair is refused. A cursor on the
  // last page is allowed.
  if (typeof hasMore !== 'boolean' || !isCursorValid || (hasMore && nextCursor === undefined)) {
    throw new Error('Invalid private request pagination');
  }
  return { requests: parsed, nextCursor, hasMore };
}

function parseRequest(entry: unknown): ImPrivateRequest {
  // Runs first, so an entry with faults in both its permissions and its identity is reported for
  // its permissions.
  const governance = parsePrivateGovernance(entry);
  const { userId, socialUid, name, preview } = toRecord(entry);
  if (typeof userId !== 'string' || typeof socialUid !== 'string' || !Array.isArray(preview)) {
    throw new Error('Invalid private request identity');
  }
  if (!preview.every(isPreview)) throw new Error('Invalid private request message');
  // `socialUid` replaces a name that is missing or not text; an empty name is kept as it is. The
  // preview is copied field by field, which drops extra fields there too.
  return {
    ...governance,
    userId,
    socialUid,
    name: typeof name === 'string' ? name : socialUid,
    preview: preview.map(({ messageId, text, sentAt }) => ({ messageId, text, sentAt })),
  };
}

function isPreview(value: unknown): value is RequestPreview {
  return (
    isRecord(value) &&
    typeof value.messageId === 'string' &&
    typeof value.text === 'string' &&
    isDateText(value.sentAt)
  );
}

function isOptionalDate(value: unknown): value is string | undefined {
  return value === undefined || isDateText(value);
}
