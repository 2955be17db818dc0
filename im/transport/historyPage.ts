/*
 * Checks what the service answers to a request for history before anything else uses it.
 * `readHistoryPage` refuses the whole answer if one message belongs to another chat, but passes
 * the cursor and the clear sequence on unchecked. `groupHistoryChanges` checks those two and turns
 * the page into the changes that the group's archive takes over.
 */
import { isRecord } from '@/api/isRecord';
import { isFlag, isOptional } from '@/im/model/recordShape';
import type { ImTransportEnvelope } from '@/im/model/transportEnvelope';
import type { ImRecord } from '@/im/requests/answers';
import type { ImTransportHistoryRequest } from '@/im/requests/transportRequests';
import type { ImGroupHistoryChanges } from '@/im/storage/history/types';

/** A page of history as the service gives it, of the conversation that was asked for. */
export interface HistoryPage {
  readonly messages: readonly ImTransportEnvelope[];
  /** Undefined when the service doesn't tell. */
  readonly hasMore: boolean | undefined;
  /** Groups only; `groupHistoryChanges` checks both. */
  readonly nextAfterCursor?: unknown;
  readonly clearSequence?: unknown;
}

const MAX_CURSOR = 4096;
const MAX_SEQUENCE = 4_294_967_295;

export function readHistoryPage(answer: ImRecord, request: ImTransportHistoryRequest): HistoryPage {
  const { messages, hasMore, nextAfterCursor, clearSequence } = answer;
  // More messages than were asked for are refused as well, not cut off.
  const isSound =
    Array.isArray(messages) &&
    messages.length <= request.limit &&
    messages.every((message) => isOfChat(message, request));
  if (!isSound) throw new Error('IM_HISTORY_SCOPE_INVALID');
  return {
    messages,
    hasMore: typeof hasMore === 'boolean' ? hasMore : undefined,
    nextAfterCursor,
    clearSequence,
  };
}

function isOfChat(message: unknown, request: ImTransportHistoryRequest): boolean {
  return (
    isRecord(message) &&
    message.targetId === request.targetId &&
    message.conversationType === request.conversationType &&
    isOptional(isFlag)(message.deleted) &&
    isOptional(isFlag)(message.recalled)
  );
}

/** How far the group is known with this page; undefined when the service doesn't tell. */
export function groupHistoryChanges(page: HistoryPage): ImGroupHistoryChanges | undefined {
  const { messages, hasMore, nextAfterCursor: cursor } = page;
  // An empty cursor counts as none, and the other fields then stay unchecked.
  if (!cursor) return undefined;
  const clearSequence = readClearSequence(page.clearSequence);
  // NaN from `readClearSequence` fails the comparison with `MAX_SEQUENCE`, so a missing or
  // malformed clear sequence throws here. So does an unknown `hasMore`, or a single message
  // without a valid sequence.
  const isSound =
    typeof cursor === 'string' &&
    cursor.length <= MAX_CURSOR &&
    clearSequence <= MAX_SEQUENCE &&
    hasMore !== undefined &&
    messages.every(({ messageSeq }) => isGroupSequence(messageSeq));
  if (!isSound) throw new Error('IM_GROUP_HISTORY_POSITION_INVALID');
  const deletedIds = messages.filter(({ deleted }) => deleted).map(({ messageId }) => messageId);
  return { cursor, clearSequence, hasMore, deletedIds };
}

/** NaN for anything but a decimal number. */
function readClearSequence(value: unknown): number {
  // "0" and "12" pass, "012" and "-1" give NaN. Ten digits can still exceed the maximum:
  // "9999999999" becomes a number and is refused by the caller.
  return typeof value === 'string' && /^(0|[1-9]\d{0,9})$/.test(value) ? Number(value) : Number.NaN;
}

/**
 * Starts at 1, whereas a clear sequence may be 0, behind which no valid message lies.
 */
function isGroupSequence(value: unknown): boolean {
  return Number.isInteger(value) && Number(value) >= 1 && Number(value) <= MAX_SEQUENCE;
}
