/*
 * Reads, searches and sends the messages of one conversation, and accepts only answers that fit
 * what was asked. Each call posts JSON under the transport root, and the messages in the answer
 * are checked against the request's target before the caller sees them. A message of the wrong
 * shape or target fails the whole call, while one whose content is too large is merely left out of
 * a list.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { transportContentBytes } from '../model/contentBudget';
import { isNonEmpty } from '../model/fieldChecks';
import { isTransportSequence } from '../model/transportFields';
import type { ImMessageContent } from '../model/transportMessage';
import { type ImRecord, toRecord } from './answers';
import { imRequest } from './imRequest';
import {
  type ImTransportSend,
  type ImTransportTarget,
  TRANSPORT_READ_MS,
  TRANSPORT_ROOT,
  TRANSPORT_SEND_MS,
} from './transportRequests';

/**
 * Fixed ceilings on what an answer may hold, whatever `limit` the request names: a history page of
 * 101 messages is refused.
 */
const MAX_PAGE = 100;
const MAX_FOUND = 50;

/** A message of a group's topic. */
export interface ImScopedTransportMessage extends ImTransportTarget, ImRecord {
  readonly messageId: string;
  readonly clientMessageId: string;
  readonly senderId: string;
  /** Decimal text: topics count further than a number can. */
  readonly sequence: string;
  readonly content: ImMessageContent;
}

export interface ImScopedHistoryRequest extends ImTransportTarget {
  readonly limit: number;
  readonly beforeCursor?: string;
  readonly afterCursor?: string;
}

export interface ImScopedHistoryPage {
  readonly messages: readonly ImScopedTransportMessage[];
  readonly hasMore: boolean;
  readonly nextBeforeCursor?: string;
  /** Missing only on a page of earlier messages. */
  readonly nextAfterCursor?: string;
  /** Both are for the message list to check. */
  readonly clearSequence?: unknown;
  readonly readSequence?: unknown;
}

export async function getScopedTransportHistory(
  request: ImScopedHistoryRequest,
  signal?: AbortSignal,
): Promise<ImScopedHistoryPage> {
  const page = toRecord(await post('messages/history', request, TRANSPORT_READ_MS, signal));
  const { hasMore, nextBeforeCursor, nextAfterCursor, clearSequence, readSequence } = page;
  const messages = readMessages(page.messages, MAX_PAGE, request);
  // A page of the newest or of later messages needs `nextAfterCursor`, or the caller couldn't go
  // on from there; with `beforeCursor` in the request it may be missing. Only undefined counts as
  // missing: a null cursor fails the page.
  const hasPosition =
    isOptionalText(nextBeforeCursor) &&
    isOptionalText(nextAfterCursor) &&
    (nextAfterCursor !== undefined || request.beforeCursor !== undefined);
  if (typeof hasMore !== 'boolean' || !hasPosition)
    throw new Error('IM_TRANSPORT_INVALID_SCOPE_PAGE');
  return { messages, hasMore, nextBeforeCursor, nextAfterCursor, clearSequence, readSequence };
}

export async function sendScopedTransportMessage(
  message: ImTransportSend,
  signal?: AbortSignal,
): Promise<ImScopedTransportMessage> {
  // Called for its throw: an oversized draft fails here, before anything is sent.
  transportContentBytes(message.content);
  const answer = await post('messages/send', message, TRANSPORT_SEND_MS, signal);
  const sent = requireScopedMessage(answer, message);
  // Unlike in a list, oversized content in the answer fails the call, as there are no other
  // messages to save.
  transportContentBytes(sent.content);
  // An answer for another client id, or one still 'sending', doesn't prove that this very message
  // went out.
  if (sent.clientMessageId !== message.clientMessageId || sent.deliveryStatus !== 'sent') {
    throw new Error('IM_TRANSPORT_SCOPE_SEND_UNCONFIRMED');
  }
  return sent;
}

export async function searchScopedTransportMessages(
  request: ImTransportTarget & ImRecord,
  signal?: AbortSignal,
): Promise<readonly ImScopedTransportMessage[]> {
  const answer = await post('messages/search', request, TRANSPORT_READ_MS, signal);
  return readMessages(toRecord(answer).messages, MAX_FOUND, request);
}

/** A message too large for this app must not hide all others: it is left out and reported. */
function readMessages(
  list: unknown,
  max: number,
  target: ImTransportTarget,
): readonly ImScopedTransportMessage[] {
  if (!Array.isArray(list) || list.length > max) throw new Error('IM_TRANSPORT_INVALID_SCOPE_PAGE');
  const failures: unknown[] = [];
  // `map` checks the whole list before `filter` looks at sizes, so a message that belongs
  // elsewhere throws even when oversized ones stand before it.
  const messages = list
    .map((value) => requireScopedMessage(value, target))
    .filter((message) => {
      try {
        transportContentBytes(message.content);
        return true;
      } catch (error) {
        failures.push(error);
        return false;
      }
    });
  // One report for the page, however many messages were left out.
  if (failures.length > 0) captureError(failures[0], { operation: 'im_scoped_message_read' });
  return messages;
}

function requireScopedMessage(value: unknown, target: ImTransportTarget): ImScopedTransportMessage {
  if (!isScopedMessage(value, target)) throw new Error('IM_TRANSPORT_INVALID_SCOPE_MESSAGE');
  // This is the received object itself, not a copy, so fields beyond the checked ones, such as
  // `deliveryStatus`, stay readable for the sender's check.
  return value;
}

function isScopedMessage(
  value: unknown,
  { targetId, conversationType }: ImTransportTarget,
): value is ImScopedTransportMessage {
  return (
    isRecord(value) &&
    value.targetId === targetId &&
    value.conversationType === conversationType &&
    [value.messageId, value.clientMessageId, value.senderId].every(isNonEmpty) &&
    isTransportSequence(value.sequence) &&
    isRecord(value.content)
  );
}

function isOptionalText(value: unknown): value is string | undefined {
  return value === undefined || typeof value === 'string';
}

function post(path: string, json: unknown, timeout: number, signal?: AbortSignal) {
  return imRequest(`${TRANSPORT_ROOT}/${path}`, { method: 'POST', json, timeout, signal });
}
