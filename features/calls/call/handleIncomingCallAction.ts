/*
 * Carries out an accept or a reject that was given outside the app's own screens. The reservation
 * is fetched afresh, and the action counts only if it is meant for this user and the call still
 * rings. A call that the store does not hold yet is begun before `controller.accept` runs. True
 * means the action is dealt with, also when it came too late; false means that it should be tried
 * again.
 */
import { NativeImMediaBusyError } from '@/im/rtc/mediaLease';
import type { ZantIncomingCallAction } from '@/im/rtc/sound/incomingCallBridge';
import type { NativeImSessionCapture } from '@/im/session/sessionCapture';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { NativeImCallPermissionError } from '../controls/requireNativeImCallPermissions';
import type { CallController } from './CallController';
import { ringExpiry } from './CallDeadline';

/** Does what the user answered on the system's screen; false leaves it for later. */
export async function handleIncomingCallAction(
  controller: CallController,
  action: ZantIncomingCallAction,
  session: NativeImSessionCapture,
  isCurrent: () => boolean,
): Promise<boolean> {
  const { store } = controller;
  const { reservationId } = action;
  const isAccept = action.action === 'accept';
  // Only an app in front may use the microphone.
  const mustWait = () => isAccept && appState.current() !== 'active';
  if (mustWait()) return false;
  const reservation = await store.ports.service.getImPrivateCall(reservationId);
  // Asked again, because the app may have gone to the back or the session changed during the
  // request.
  if (!isCurrent() || mustWait()) return false;

  const ringsUntil = ringExpiry(reservation.ringExpiresAt) ?? ringExpiry(reservation.expiresAt);
  const isMeant =
    reservation.reservationId === reservationId &&
    reservation.calleeUserId === session.userId &&
    action.recipientUserId === session.userId &&
    reservation.callerUserId === action.callerUserId;
  // With no usable expiry, 0 lies in the past and the call counts as over.
  const isRinging = reservation.status === 'ringing' && (ringsUntil ?? 0) > clock.now();
  if (!isMeant || !isRinging || store.finished.has(reservationId)) return true;

  const isHere = store.runtime?.callId === reservationId;
  if (!isAccept) {
    // A call that was never begun here has no runtime to finish, so only the service is told.
    await (isHere ? store.finish('reject') : store.finished.tell(reservationId, 'reject'));
    return true;
  }
  if (!isHere) {
    try {
      store.begin(reservation, true, session);
    } catch (error) {
      // The phone's media is taken by something else, so the caller hears `busy`.
      if (!(error instanceof NativeImMediaBusyError)) throw error;
      await store.finished.tell(reservationId, 'busy');
      return true;
    }
  }
  try {
    await controller.accept();
  } catch (error) {
    // A refused permission still settles the action; other errors go on to whoever called.
    if (!(error instanceof NativeImCallPermissionError)) throw error;
  }
  return true;
}
