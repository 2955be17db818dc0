/*
 * Runs the one call through its life: placing, answering and hanging up. The parts for joining,
 * polling, sound, switches and video upgrade share a single store, which holds the running call.
 * Since people, the service and the session can change during any wait, the methods check again
 * after waiting whether their call or session is still the current one.
 */
import { captureError } from '@/api/log/captureError';
import type { PrivateCallMediaType } from '@/im/requests/privateCalls';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { NativeImMediaBusyError } from '@/im/rtc/mediaLease';
import { captureNativeImSession, isNativeImSessionCurrent } from '@/im/session/sessionCapture';
import { notifyRecoverableError } from '@/ui/errors/recoverableActions';
import { t } from '@/ui/i18n/t';
import { NativeImCallPermissionError } from '../controls/requireNativeImCallPermissions';
import type { NativeImCall } from '../useNativeImCall';
import { CallJoin } from './CallJoin';
import { CallPoll } from './CallPoll';
import { CallSound } from './CallSound';
import { CallStore } from './CallStore';
import { CallSwitches } from './CallSwitches';
import type { CallPorts } from './callPorts';
import type { NativeImCallRuntime } from './callRuntime';
import type { NativeImCallActions } from './callState';
import { isRefusal } from './isRefusal';
import { VideoUpgrade } from './VideoUpgrade';

/** The one call there can be, with all that people do with it. */
export class CallController implements NativeImCall {
  readonly store: CallStore;
  readonly polling: CallPoll;
  readonly switches: CallSwitches;
  readonly actions: NativeImCallActions;
  readonly #join: CallJoin;

  /**
   * The arrow functions kept in fields are set before this body runs, so the actions can take
   * them, and they keep their `this` when the screen calls them loose.
   */
  constructor(private readonly ports: CallPorts) {
    const store = new CallStore(ports);
    const sound = new CallSound(store);
    const upgrade = new VideoUpgrade(store);
    this.store = store;
    this.#join = new CallJoin(store, sound);
    this.polling = new CallPoll(store, this.#join, upgrade);
    this.switches = new CallSwitches(store);
    this.actions = {
      onAccept: this.#acceptOnScreen,
      onHangup: this.#hangUpOnScreen,
      onToggleMicrophone: this.switches.toggleMicrophone,
      onToggleCamera: this.switches.toggleCamera,
      onSwitchCamera: this.switches.switchCamera,
      onTogglePlaybackMute: this.switches.togglePlaybackMute,
      onSelectAudioOutput: sound.selectAudioOutput,
      onRefreshAudioOutputs: sound.refreshAudioOutputs,
      onRequestVideoUpgrade: upgrade.request,
      onDecideVideoUpgrade: upgrade.decide,
      onToggleVideoUpgradeCamera: upgrade.toggleCamera,
    };
  }

  /**
   * Resolves once the call is reserved and begun in the store, not when the other side answers.
   */
  readonly start = async (targetUserId: string, mediaType: PrivateCallMediaType): Promise<void> => {
    const { store, ports } = this;
    // Nothing is awaited between this check and setting `isStarting`, so of two quick presses the
    // second one is turned away.
    if (store.runtime || store.isStarting) throw new NativeImMediaBusyError();
    const session = captureNativeImSession(ports.session);
    if (!session || !ports.mayCall()) throw new Error('social.callUnavailable');
    const isCurrent = () => isNativeImSessionCurrent(ports.session, session);
    const requireCurrent = () => {
      if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
    };
    store.isStarting = true;
    try {
      await ports.requirePermissions(
        { microphone: true, camera: mediaType === 'video' },
        isCurrent,
      );
      await store.released;
      // The permission prompt and the wait may have taken long: no call is reserved for a session
      // that is gone.
      requireCurrent();
      const reservation = await ports.service
        .prepareImPrivateCall(targetUserId, mediaType)
        .catch((error: unknown) => {
          this.#checkRights(error);
          throw error;
        });
      requireCurrent();
      const { reservationId, callerUserId, calleeUserId } = reservation;
      try {
        store.begin(reservation, false, session);
      } catch (error) {
        // The service has a reservation by now, but the store refused it. It is ended there only
        // if it is truly the call asked for, from this user to that target. A failure of this
        // cleanup is just reported, so the caller gets the first error.
        if (callerUserId === session.userId && calleeUserId === targetUserId) {
          ports.service
            .endImPrivateCall(reservationId, 'connect_failed')
            .catch(reportAs('selfhosted_call_failed_assign_cleanup'));
        }
        throw error;
      }
    } finally {
      store.isStarting = false;
    }
  };

  /**
   * Safe to call repeatedly: callers during a running answer share its promise, and without a
   * current ringing call nothing happens.
   */
  accept(): Promise<void> {
    const { runtime } = this.store;
    const isRinging = this.store.getState().active?.stage === 'incoming';
    // Comes before the look at the stage, which may have moved on while the answer is under way.
    if (runtime?.answerFlight) return runtime.answerFlight;
    if (!runtime || !isRinging || !this.store.isCurrent(runtime)) return Promise.resolve();
    // Cleared after failure too, so that the person can try again. `finally` runs later than this
    // assignment, so it can't be undone by it.
    runtime.answerFlight = this.#answer(runtime).finally(() => {
      runtime.answerFlight = undefined;
    });
    return runtime.answerFlight;
  }

  /**
   * Asks for permissions, accepts at the service, then joins. A refusal is thrown on, unless the
   * call turns out to be over or taken; an unclear failure leaves the joining to the poll.
   */
  async #answer(runtime: NativeImCallRuntime): Promise<void> {
    const { store, ports } = this;
    const isCurrent = () => store.isCurrent(runtime);
    // Follows the switches as they stand: a person who turned the camera off isn't asked for it.
    const { microphoneEnabled: microphone, cameraEnabled: camera } = store.getState();
    await ports.requirePermissions({ microphone, camera }, isCurrent);
    if (!isCurrent()) return;
    try {
      const reservation = await ports.service.acceptPrivateCall(runtime.callId);
      runtime.answerAuthorized = true;
      if (!isCurrent()) return;
      store.updateCall({ reservation });
    } catch (error) {
      // The call has been replaced or ended meanwhile, so the error is logged and nobody is
      // bothered with it.
      if (!isCurrent()) return reportAs('selfhosted_call_obsolete_answer')(error);
      if (isRefusal(error)) {
        if (await this.#isTooLate(runtime)) return;
        this.#checkRights(error);
        store.report(error);
        throw error;
      }
      store.report(error);
      // The answer may have arrived all the same: then the next poll joins.
      runtime.answerAuthorized = true;
      store.update({ error: t('social.callReconnecting') });
      store.news.emit();
      return;
    }
    // The service has accepted by now, so a failed join is reported but doesn't make the answer
    // fail.
    await this.#join.connect(runtime).catch(reportAs('selfhosted_call_obsolete_answer'));
  }

  /** Calls may have been switched off since the phone last asked. */
  #checkRights(refusal: unknown): void {
    if (imRequestFailureStatus(refusal) === 403) this.ports.refreshRights();
  }

  /** Whoever calls may have hung up in the same moment, or another phone answered: that is no failure. */
  async #isTooLate(runtime: NativeImCallRuntime): Promise<boolean> {
    const { store, ports } = this;
    // If even this question fails, null leads to false, and the original refusal counts as a real
    // one.
    const call = await ports.service.getImPrivateCall(runtime.callId).catch(() => null);
    // True makes the answer stop quietly, as there is no current call left to report on.
    if (!store.isCurrent(runtime)) return true;
    if (!call || call.status === 'ringing') return false;
    // For example, "accepted" after a refused answer means that another device took the call.
    await store.finish(call.status === 'ended' ? 'ended' : 'answered_elsewhere');
    return true;
  }

  readonly #acceptOnScreen = async (): Promise<void> => {
    try {
      await this.accept();
    } catch (error) {
      // A permission that wasn't granted raises no general error notice here.
      if (error instanceof NativeImCallPermissionError) return;
      notifyRecoverableError(error, 'APP-CALL-001');
    }
  };

  readonly #hangUpOnScreen = async (): Promise<void> => {
    // The stage decides the reason: a call still ringing here is rejected, any other is hung up. A
    // failure is reported to the store, so the screen's promise doesn't reject.
    const isRinging = this.store.getState().active?.stage === 'incoming';
    await this.store.finish(isRinging ? 'reject' : 'hangup').catch((error: unknown) => {
      this.store.report(error);
    });
  };
}

function reportAs(operation: string): (error: unknown) => void {
  return (error) => captureError(error, { operation });
}
