/*
 * Builds the card that the chat shows for an ended call, with its outcome, its times and its
 * duration.
 */
import type { NativeImCallSummary } from '@/im/model/cards/callSummary';
import type { Call } from './Call';

const OUTCOMES: Record<string, NativeImCallSummary['outcome']> = {
  reject: 'rejected',
  busy: 'busy',
  no_response: 'missed',
};

/** What the chat tells of a call that has ended. */
export function summarizeCall(call: Call, wasRinging: boolean, reason: string, now: number) {
  const { id, caller, callee, mediaType, connectedAt } = call;
  // Applies only to reasons without an outcome of their own: a hangup while ringing is cancelled,
  // but a hangup after accepting, before anything connected, is failed. Once connected, the call
  // is completed whatever the reason.
  const unconnected = wasRinging && reason === 'hangup' ? 'cancelled' : 'failed';
  return {
    version: 1,
    summaryId: `call-summary:${id}`,
    reservationId: id,
    callerUserId: caller.userId,
    calleeUserId: callee.userId,
    mediaType,
    outcome: connectedAt ? 'completed' : (OUTCOMES[reason] ?? unconnected),
    ...(connectedAt && { connectedAt: new Date(connectedAt).toISOString() }),
    endedAt: new Date(now).toISOString(),
    durationSeconds: connectedAt ? Math.round((now - connectedAt) / 1000) : 0,
  };
}
