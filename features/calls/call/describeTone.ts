/*
 * Turns the state of the active call into what the ringing sound and the system's call screen
 * need, with the screen's part filled in for an incoming call and null at other stages.
 */
import type { CallToneState } from '@/im/rtc/sound/callAudioMode';
import { ringExpiry } from './CallDeadline';
import type { NativeImCallState } from './callState';

/** How the phone rings for the call; null without one. */
export function describeTone(
  { active, playbackMuted }: NativeImCallState,
  otherName: string,
): CallToneState | null {
  if (!active) return null;
  const { reservation, stage, mediaType } = active;
  const { reservationId, callerUserId, calleeUserId } = reservation;
  // A ring time that gives no expiry becomes null here, and 0 in the presentation, which needs a
  // number.
  const ringExpiresAt = ringExpiry(reservation.ringExpiresAt) ?? null;
  return {
    stage,
    callId: reservationId,
    isRingingEnabled: !playbackMuted,
    ringExpiresAt,
    presentation:
      stage === 'incoming'
        ? {
            reservationId,
            recipientUserId: calleeUserId,
            callerUserId,
            callerName: otherName || callerUserId,
            mediaType,
            expiresAt: ringExpiresAt ?? 0,
          }
        : null,
  };
}
