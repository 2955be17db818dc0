/*
 * Turns a private message into a checked record of a finished call, or null when a required part
 * doesn't hold. The message's name and conversation kind are tested first, then the body's
 * version, ids, sender, fixed words and times. Body values stay unknown until a check has narrowed
 * them, so the record is built last.
 */
import { conversationKind } from '../conversationKey';
import { isOneOf } from '../fieldChecks';
import { parseBody } from '../messageBody';
import type { ImTransportMessage } from '../transportMessage';
import { isCardId } from './cardFields';

export const NATIVE_IM_CALL_SUMMARY_IDENTIFIER = 'ZANT:CallSummary';
const MEDIA_TYPES = ['audio', 'video'] as const;
const OUTCOMES = ['cancelled', 'rejected', 'missed', 'busy', 'failed', 'completed'] as const;
/**
 * Inclusive: 86,400 seconds, a whole day, still passes.
 */
const MAX_SECONDS = 86_400;

/** How a call between two people ended. */
export interface NativeImCallSummary {
  readonly summaryId: string;
  readonly reservationId: string;
  readonly callerUserId: string;
  readonly calleeUserId: string;
  readonly mediaType: (typeof MEDIA_TYPES)[number];
  readonly outcome: (typeof OUTCOMES)[number];
  /**
   * Milliseconds since the epoch, like `endedAt`; undefined when missing or unreadable.
   */
  readonly connectedAt?: number;
  readonly endedAt: number;
  readonly durationSeconds: number;
}

export function isNativeImCallSummaryMessage(message: ImTransportMessage): boolean {
  // With `||`, an empty identifier also falls back to the object name.
  const name = message.messageIdentifier || message.objectName;
  return (
    name === NATIVE_IM_CALL_SUMMARY_IDENTIFIER &&
    conversationKind(message.conversationType) === 'private'
  );
}

export function parseNativeImCallSummary(message: ImTransportMessage): NativeImCallSummary | null {
  if (!isNativeImCallSummaryMessage(message)) return null;
  // Ready fields win; the raw text is parsed only when they are null or undefined.
  const body = message.fields ?? parseBody(message.rawData);
  if (body?.version !== 1) return null;
  const { summaryId, reservationId, callerUserId, calleeUserId, mediaType, outcome } = body;
  const areIds =
    isCardId(summaryId) &&
    isCardId(reservationId) &&
    isCardId(callerUserId) &&
    isCardId(calleeUserId);
  // The summary id must repeat the reservation: for r1 it has to be call-summary:r1.
  if (!areIds || summaryId !== `call-summary:${reservationId}`) return null;
  const sender = message.senderUserId?.trim();
  // Only one of the two people in the call may report it, and they must be different people.
  if (callerUserId === calleeUserId || !isOneOf(sender, [callerUserId, calleeUserId])) return null;
  if (!isOneOf(mediaType, MEDIA_TYPES) || !isOneOf(outcome, OUTCOMES)) return null;
  const connectedAt = readTime(body.connectedAt);
  const endedAt = readTime(body.endedAt);
  const durationSeconds = readSeconds(body.durationSeconds);
  if (endedAt === undefined || durationSeconds === undefined) return null;
  // Equal times pass. The duration is not compared with the span between them.
  if (connectedAt !== undefined && connectedAt > endedAt) return null;
  return {
    summaryId,
    reservationId,
    callerUserId,
    calleeUserId,
    mediaType,
    outcome,
    connectedAt,
    endedAt,
    durationSeconds,
  };
}

function readTime(value: unknown): number | undefined {
  const time = typeof value === 'string' ? Date.parse(value) : Number.NaN;
  return Number.isNaN(time) ? undefined : time;
}

/** Some senders write the number as text, or leave it out for a call that nobody took. */
function readSeconds(value: unknown): number | undefined {
  if (value === undefined || value === null) return 0;
  const isText = typeof value === 'string' && value.trim() !== '';
  // Blank text must be kept out, because Number(' ') is 0 and would pass as a real duration.
  // Booleans would convert as well.
  const seconds = isText || typeof value === 'number' ? Number(value) : Number.NaN;
  return Number.isInteger(seconds) && seconds >= 0 && seconds <= MAX_SECONDS ? seconds : undefined;
}
