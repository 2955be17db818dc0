import { clock } from '@/platform/clock/clock';
import { registerNativeImMediaPreparationDrain, subscribeNativeImMediaLease } from '../mediaLease';
import { CallRinging, untilRingingEnded } from './CallRinging';
import { type CallToneState, isSoundTaken, setSoundingCall } from './callAudioMode';

/**
 * The longest that a call rings, from the moment it is first heard of. It then also ends unanswered
 * (`features/calls/call/CallDeadline.ts`).
 */
export const NATIVE_IM_RING_TIMEOUT_MS = 60_000;

interface Ring {
  readonly callId: string;
  readonly stage: CallToneState['stage'];
  readonly expiresAt: number;
  /** It stays here after its end, so that the same call doesn't ring twice. */
  readonly ringing: CallRinging;
}

let call: CallToneState | null = null;
let ring: Ring | null = null;
let limit = { callId: '', at: 0 };

registerNativeImMediaPreparationDrain(() => {
  ring?.ringing.end();
  return untilRingingEnded();
});
subscribeNativeImMediaLease(followRinging);

/** Rings as the call's state says; null without a call. */
export function updateCallTone(next: CallToneState | null): void {
  call = next;
  setSoundingCall(next);
  followRinging();
}

function followRinging(): void {
  const expiresAt = call ? ringEnd(call) : 0;
  const isWanted =
    call?.isRingingEnabled && !isSoundTaken() && ['incoming', 'calling'].includes(call.stage);
  if (!call || !isWanted) {
    ring?.ringing.end();
    ring = null;
    return;
  }
  const { callId, stage } = call;
  if (ring?.callId === callId && ring.stage === stage && ring.expiresAt === expiresAt) return;
  ring?.ringing.end();
  ring = { callId, stage, expiresAt, ringing: new CallRinging(call, expiresAt) };
}

function ringEnd({ callId, ringExpiresAt }: CallToneState): number {
  const told = ringExpiresAt ?? Number.POSITIVE_INFINITY;
  if (limit.callId !== callId) {
    limit = { callId, at: Math.min(told, clock.now() + NATIVE_IM_RING_TIMEOUT_MS) };
  }
  return Math.min(told, limit.at);
}
