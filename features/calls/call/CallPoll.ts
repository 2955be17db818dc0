/*
 * Each poll does one of two things: without a call it looks for one that rings for this user, and
 * with a call it brings the local state in line with what the service says. Following a call may
 * end it, apply a video change, start the join once it is answered, and send a heartbeat. Polls
 * run one at a time, and each looks again after its waits whether it was stopped or the call has
 * changed. Errors that mean the call is lost finish it; others go to the caller.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import type { PrivateCallReservation } from '@/im/requests/privateCalls';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { NativeImMediaBusyError } from '@/im/rtc/mediaLease';
import { captureNativeImSession, isNativeImSessionCurrent } from '@/im/session/sessionCapture';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import { describeCallHeartbeat } from '../background/describeCallHeartbeat';
import type { CallJoin } from './CallJoin';
import type { CallStore } from './CallStore';
import type { NativeImCallRuntime } from './callRuntime';
import type { VideoUpgrade } from './VideoUpgrade';

const HEARTBEAT_MS = 30_000;
/** The call, or the right to it, no longer exists. */
const LOST_CODES = [40001, 40004, 40005, 50001, 401, 403];

/** Asks the service how the call stands, or who calls. */
export class CallPoll {
  readonly #inTurn = createQueue();
  #hasNativeHeartbeat = false;

  constructor(
    private readonly store: CallStore,
    private readonly join: CallJoin,
    private readonly upgrade: VideoUpgrade,
  ) {}

  /** Whether the phone itself tells the service that the call lives. */
  leaveHeartbeatToPhone(isLeft: boolean): void {
    this.#hasNativeHeartbeat = isLeft;
  }

  poll(isStopped: () => boolean): Promise<void> {
    return this.#inTurn(async () => {
      // It may have been stopped while this poll waited for its turn.
      if (isStopped()) return;
      const { runtime } = this.store;
      if (!runtime) return this.#findIncoming(isStopped);
      try {
        await this.#followCall(runtime, isStopped);
        this.store.forgetOutage();
      } catch (error) {
        if (isStopped()) return;
        if (!this.store.isCurrent(runtime) || !isLost(error)) throw error;
        await this.store.finish('lease_lost');
      }
    });
  }

  async #followCall(runtime: NativeImCallRuntime, isStopped: () => boolean): Promise<void> {
    const { store } = this;
    if (!store.isCurrent(runtime)) return store.finish('identity_changed');
    // Remembered before the request, to recognise a reply that was overtaken. If the revision was
    // 3 when asking and is 4 now, or the reservation object has been replaced, the reply is
    // dropped and the next poll asks again.
    const { videoUpgradeRevision, videoUpgradePending } = runtime;
    const held = store.getState().active?.reservation;
    const reservation = await store.ports.service.getImPrivateCall(runtime.callId);
    if (isStopped() || !store.isCurrent(runtime)) return;
    if (reservation.status === 'ended') return store.finish('ended');
    // An answer that was given meanwhile is newer.
    const isOutdated =
      held !== store.getState().active?.reservation ||
      videoUpgradePending ||
      videoUpgradeRevision !== runtime.videoUpgradeRevision;
    if (isOutdated) return;
    this.upgrade.apply(runtime, reservation);
    if (isAnswered(reservation)) {
      // The answer given here is still on its way, and its own flow goes on from there.
      if (runtime.answerFlight) return;
      // Accepted, although no answer was authorized here: someone took the call on another device.
      if (!runtime.answerAuthorized) return store.finish('answered_elsewhere');
      if (!runtime.flight) {
        // Not awaited, as a long join would hold up the polls behind this one, which must still
        // notice the end of the call.
        this.join.connect(runtime).catch((error: unknown) => {
          captureError(error, { operation: 'selfhosted_call_poll_join' });
        });
      }
    }
    await this.#sendHeartbeat(runtime);
  }

  async #sendHeartbeat(runtime: NativeImCallRuntime): Promise<void> {
    const { active } = this.store.getState();
    // With the last one at 100,000 ms, a poll at 125,000 sends nothing and one at 130,000 does.
    const isDue = clock.monotonicNow() - runtime.lastHeartbeat >= HEARTBEAT_MS;
    if (!active || active.stage === 'incoming' || this.#hasNativeHeartbeat || !isDue) return;
    await this.store.ports.service.heartbeatImPrivateCall(describeCallHeartbeat(active));
    // Noted only after success, so a failed heartbeat is due again at the next poll.
    runtime.lastHeartbeat = clock.monotonicNow();
  }

  async #findIncoming(isStopped: () => boolean): Promise<void> {
    const { store } = this;
    // Until the last call has freed the device, begin would find the lease taken, and the new
    // caller would hear 'busy'.
    await store.released;
    const session = captureNativeImSession(store.ports.session);
    if (!session || store.isStarting) return;
    // Taken before the request: only an end told by then should already show in the list. One told
    // while the list was under way may rightly be missing from it.
    const told = store.finished.listTold();
    const calls = await store.ports.service.listIncomingPrivateCalls();
    // The list has arrived, so the service can be reached again.
    store.repeatUnheardEnd();
    // A call may have begun or been placed during the request; the one found here must not
    // displace it.
    const isObsolete = isStopped() || store.runtime || store.isStarting;
    if (isObsolete || !isNativeImSessionCurrent(store.ports.session, session)) return;
    const ringing = calls.filter((call) => isRingingFor(session.userId, call));
    for (const { reservationId } of ringing) {
      if (told.has(reservationId)) store.finished.tellAgain(reservationId);
    }
    const call = ringing.find(({ reservationId }) => !store.finished.has(reservationId));
    if (!call) return;
    try {
      store.begin(call, true, session);
    } catch (error) {
      // Something else holds the device, so the caller is told instead of left ringing.
      if (!(error instanceof NativeImMediaBusyError)) throw error;
      await store.finished.tell(call.reservationId, 'busy');
    }
  }
}

function isRingingFor(userId: string, call: PrivateCallReservation): boolean {
  // A date that can't be read gives NaN, which is never greater than the present, so such a call
  // doesn't ring.
  const isInTime = Date.parse(call.expiresAt ?? '') > clock.now();
  return call.calleeUserId === userId && call.status === 'ringing' && isInTime;
}

function isAnswered({ status }: PrivateCallReservation): boolean {
  return status === 'accepted' || status === 'connected';
}

function isLost(error: unknown): boolean {
  // Business errors carry their own code; for others the request's status counts. Without either,
  // the error isn't taken as a loss.
  const code = error instanceof AppBusinessError ? error.code : imRequestFailureStatus(error);
  return code !== undefined && LOST_CODES.includes(code);
}
