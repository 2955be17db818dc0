import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { PrivateCallReservation } from '@/im/requests/privateCalls';
import { NativeImMediaBusyError, tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { isNativeImSessionCurrent, type NativeImSessionCapture } from '@/im/session/sessionCapture';
import { appState } from '@/platform/app-state/appState';
import { announce } from '@/platform/screen-reader/announce';
import { createSignal } from '@/platform/signal/createSignal';
import { t } from '@/ui/i18n/t';
import { NativeImCallPermissionError } from '../controls/requireNativeImCallPermissions';
import type { CallPorts } from './callPorts';
import { createCallRuntime, type NativeImCallRuntime } from './callRuntime';
import type { CallEndReason, NativeImActiveCall, NativeImCallState } from './callState';
import { FinishedCalls } from './FinishedCalls';
import { isRefusal } from './isRefusal';

const NO_CALL: NativeImCallState = {
  active: null,
  room: null,
  error: null,
  microphoneEnabled: true,
  cameraEnabled: true,
  audioOutput: null,
  audioOutputs: [],
  playbackMuted: false,
  cameraFacing: 'front',
  remoteVideoAvailable: false,
  remoteCameraOff: false,
  isOtherGone: false,
  videoUpgradeCameraEnabled: false,
};

/** Holds the one call there can be, from its first ring until nothing of it is left. */
export class CallStore extends StateHolder<NativeImCallState> {
  runtime: NativeImCallRuntime | null = null;
  /** A call is being placed. */
  isStarting = false;
  /** Asks for the next poll. */
  readonly news = createSignal();
  readonly finished: FinishedCalls;
  /** Settles when microphone, camera and sound of the last call are free again. */
  released: Promise<unknown> = Promise.resolve();
  /** The last hang-up, where it never reached the service. */
  #unheardEnd: { runtime: NativeImCallRuntime; reason: CallEndReason } | null = null;

  constructor(readonly ports: CallPorts) {
    super(NO_CALL);
    this.finished = new FinishedCalls(ports.service.endImPrivateCall);
  }

  /** To be asked after each wait: whether the call still is the one, and its user is, too. */
  isCurrent(runtime: NativeImCallRuntime): boolean {
    return (
      this.runtime === runtime && isNativeImSessionCurrent(this.ports.session, runtime.imSession)
    );
  }

  update(changes: Partial<NativeImCallState>): void {
    this.change(changes);
  }

  updateCall(changes: Partial<NativeImActiveCall>): void {
    const { active } = this.getState();
    if (active) this.change({ active: { ...active, ...changes } });
  }

  begin(
    reservation: PrivateCallReservation,
    isIncoming: boolean,
    imSession: NativeImSessionCapture,
  ): void {
    const lease = this.runtime ? null : tryAcquireNativeImMediaLease('call');
    if (!lease) throw new NativeImMediaBusyError();
    const { reservationId, callerUserId, calleeUserId, mediaType } = reservation;
    const isVideo = mediaType === 'video';
    const active: NativeImActiveCall = {
      reservation,
      session: { callId: reservationId },
      otherUserId: isIncoming ? callerUserId : calleeUserId,
      mediaType,
      stage: isIncoming ? 'incoming' : 'calling',
      imSession,
    };
    this.runtime = createCallRuntime(active, lease);
    this.change({
      ...NO_CALL,
      active,
      // Whoever has left the app meanwhile isn't filmed. Taking a call brings them back.
      cameraEnabled: isVideo && (isIncoming || appState.current() === 'active'),
      audioOutput: 'default',
      audioOutputs: ['default', 'speaker'],
    });
  }

  /** Settles when the device is free again and the service has been told; fails when either did. */
  async finish(reason: CallEndReason): Promise<void> {
    const { runtime } = this;
    if (!runtime) return;
    // Whoever ends it themselves knows.
    if (reason !== 'hangup' && reason !== 'reject') announce(t('social.callEnded'));
    const isKnown = reason === 'ended' || reason === 'answered_elsewhere';
    const maySend = isNativeImSessionCurrent(this.ports.session, runtime.imSession);
    stopWatching(runtime);
    this.runtime = null;
    if (isKnown) this.finished.note(runtime.callId);
    const release = releaseMedia(runtime);
    this.released = release.catch(() => {});
    const ends = [release, !isKnown && maySend ? this.#tellEnd(runtime, reason) : undefined];
    this.change({
      active: null,
      room: null,
      remoteVideoAvailable: false,
      remoteCameraOff: false,
    });
    const failure = (await Promise.allSettled(ends)).find(({ status }) => status === 'rejected');
    if (failure?.status === 'rejected') throw failure.reason;
  }

  /** The service answers again. */
  forgetOutage(): void {
    const { active, error } = this.getState();
    // An answer that was lost on its way can be given once more.
    const isRinging = active?.stage === 'incoming';
    if (error && (isRinging || error === t('social.callUnavailable'))) this.change({ error: null });
  }

  /** Also once the service answers again: else the other one goes on talking to nobody. */
  repeatUnheardEnd(): void {
    const end = this.#unheardEnd;
    this.#unheardEnd = null;
    if (!end || !isNativeImSessionCurrent(this.ports.session, end.runtime.imSession)) return;
    this.#tellEnd(end.runtime, end.reason).catch(() => {});
  }

  async #tellEnd(runtime: NativeImCallRuntime, reason: CallEndReason): Promise<void> {
    try {
      await this.finished.tell(runtime.callId, reason);
    } catch (error) {
      // The poll itself finds a declined call that rings on.
      if (reason !== 'reject' && !isRefusal(error)) this.#unheardEnd = { runtime, reason };
      throw error;
    }
  }

  report(error: unknown): void {
    if (error instanceof NativeImCallPermissionError) {
      this.change({ error: error.message });
      return;
    }
    captureError(error, { operation: 'selfhosted_private_call' });
    const isReconnecting = this.runtime?.mediaConnected && !this.runtime.mediaReady;
    this.change({
      error: t(isReconnecting ? 'social.callReconnecting' : 'social.callUnavailable'),
    });
  }
}

/** Ends what follows a media session, but for the session itself. */
export function stopWatching(runtime: NativeImCallRuntime): void {
  runtime.unsubscribeAudio?.();
  runtime.unsubscribeAudio = undefined;
  clearTimeout(runtime.qualityStep?.timer);
  runtime.qualityStep = undefined;
  clearTimeout(runtime.videoRecoveryTimer);
  clearTimeout(runtime.absenceTimer);
}

async function releaseMedia(runtime: NativeImCallRuntime): Promise<void> {
  try {
    await runtime.audioControls(async () => {});
    await runtime.media?.disconnect();
  } finally {
    await runtime.recoveryCleanup;
    runtime.lease.release();
  }
}
