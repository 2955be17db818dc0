/*
 * Opens a media session for a call, enters the room, turns on microphone and camera, and then
 * follows who else is there. The runtime carries the shared state: flight is the running or
 * finished join, media the session in use, mediaReady says that it has been set up, and
 * mediaConnected that another person has been seen in it. Since a call can end or lose its session
 * during any wait, the steps check the runtime and its media again afterwards. A lost session is
 * cleared from the runtime, which lets a later connect start from the beginning.
 */
import { captureError } from '@/api/log/captureError';
import { isConnectionFailure } from '@/im/rtc/media/isConnectionFailure';
import type { MediaSession, RtcConnectionState } from '@/im/rtc/media/mediaSession';
import { clock } from '@/platform/clock/clock';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { describeCallHeartbeat } from '../background/describeCallHeartbeat';
import type { CallSound } from './CallSound';
import { type CallStore, stopWatching } from './CallStore';
import type { NativeImCallRuntime } from './callRuntime';
import { followNetworkQuality } from './weakNetwork';

/** Each hang-up empties the room a moment before its news arrives. */
const ABSENCE_MS = 6000;

/** Brings the call into its room, and back there when it was lost. */
export class CallJoin {
  constructor(
    private readonly store: CallStore,
    private readonly sound: CallSound,
  ) {}

  /** The same promise while a join runs, and for as long as it holds. */
  connect(runtime: NativeImCallRuntime): Promise<void> {
    // A finished join stays here, so connecting again does nothing until #lose clears the field.
    runtime.flight ??= this.#join(runtime);
    return runtime.flight;
  }

  async #join(runtime: NativeImCallRuntime): Promise<void> {
    const { store } = this;
    // True only once another person has been in the room. A join that broke before that counts as
    // a first one again: it shows 'connecting', asks for permissions and publishes instead of
    // restoring.
    const isRejoin = runtime.mediaConnected;
    let media: MediaSession | undefined;
    try {
      // The lost session must have disconnected before the next one opens.
      await runtime.recoveryCleanup;
      this.#requireCurrent(runtime);
      store.updateCall({ stage: isRejoin ? 'connected' : 'connecting' });
      media = this.#open(runtime);
      // Set before entering, because the state callback ignores events of a session that isn't
      // runtime.media.
      runtime.media = media;
      await this.#enter(runtime, media, isRejoin);
      runtime.mediaReady = true;
      // It may have been switched meanwhile.
      media.setPlaybackMuted(store.getState().playbackMuted);
      // Problems with the sound don't reject, so they can't break the join. The session may be
      // lost during the wait, though, hence the check that follows.
      await this.sound.join(runtime, media);
      this.#requireMedia(runtime, media);
      this.#watch(runtime, media);
    } catch (error) {
      // A runtime that is no longer current has already been cleaned up by finish, or belongs to
      // another user, so its failure changes nothing on the screen.
      if (store.isCurrent(runtime)) this.#fail(runtime, media, error);
      throw error;
    }
  }

  #open(runtime: NativeImCallRuntime): MediaSession {
    const media: MediaSession = this.store.ports.openMedia(
      runtime.imSession.userId,
      () => this.store.isCurrent(runtime),
      (state) => {
        if (!this.store.isCurrent(runtime) || runtime.media !== media) return;
        // Must come before #showFailures: on 'connected' it clears the error, and would wipe the
        // message that a device stayed off.
        this.#follow(runtime, state);
        if (state === 'connected' && runtime.mediaReady) this.#showFailures(media);
      },
    );
    return media;
  }

  async #enter(
    runtime: NativeImCallRuntime,
    media: MediaSession,
    isRejoin: boolean,
  ): Promise<void> {
    const { store } = this;
    // Until the phone has stopped ringing.
    await runtime.lease.ready();
    // A rejoin skips this, as permissions were passed on the way into the first join.
    if (!isRejoin) {
      const { microphoneEnabled: microphone, cameraEnabled: camera } = store.getState();
      await store.ports.requirePermissions({ microphone, camera }, () => store.isCurrent(runtime));
    }
    this.#requireCurrent(runtime);
    // Muting only after connecting would let sound through on entering.
    media.setPlaybackMuted(store.getState().playbackMuted);
    await media.connect({ reservationId: runtime.callId });
    // The call can end while the connection is being made. The room that was entered too late is
    // left again before the check throws.
    if (!store.isCurrent(runtime)) await media.disconnect();
    this.#requireCurrent(runtime);
    if (isRejoin) await this.#restore(runtime, media);
    else await this.#publish(media);
    this.#requireMedia(runtime, media);
  }

  async #publish(media: MediaSession): Promise<void> {
    const { microphoneEnabled, cameraEnabled, cameraFacing: facing } = this.store.getState();
    try {
      await media.publish({ microphone: microphoneEnabled, camera: cameraEnabled, facing });
    } catch (error) {
      // The camera was wanted when publishing began and has been switched off since, so the call
      // goes on with sound alone. If it is still wanted, the error stands.
      const hasLeftApp = cameraEnabled && !this.store.getState().cameraEnabled;
      if (!hasLeftApp) throw error;
      await media.publish({ microphone: microphoneEnabled, camera: false, facing });
    }
  }

  /** Microphone and camera as the user wants them, also when that changes meanwhile. */
  async #restore(runtime: NativeImCallRuntime, media: MediaSession): Promise<void> {
    const { store } = this;
    let microphone: boolean | undefined;
    let camera: boolean | undefined;
    // Handles one difference per pass and reads the wishes anew after each wait. With both on, the
    // first pass sets the microphone, the second the camera, and the third finds nothing to do.
    // Had the user muted during the second, the third would turn the microphone off.
    for (;;) {
      const { microphoneEnabled, cameraEnabled, cameraFacing } = store.getState();
      if (microphone !== microphoneEnabled) {
        microphone = microphoneEnabled;
        await media.setMicrophoneEnabled(microphone).catch((error: unknown) => {
          // Matches the store, where #giveUp switches the microphone off too. The next pass then
          // sees no difference and doesn't try again without end.
          microphone = false;
          this.#giveUp(runtime, media, 'microphone', error);
        });
      } else if (camera !== cameraEnabled) {
        camera = cameraEnabled;
        await media.setCameraEnabled(camera, cameraFacing).catch((error: unknown) => {
          camera = false;
          this.#giveUp(runtime, media, 'camera', error);
        });
      } else return;
      this.#requireMedia(runtime, media);
    }
  }

  #giveUp(
    runtime: NativeImCallRuntime,
    media: MediaSession,
    source: 'microphone' | 'camera',
    error: unknown,
  ): void {
    if (!this.store.isCurrent(runtime) || runtime.media !== media) return;
    captureError(error, { operation: `native_im_call_restore_${source}` });
    this.#showOff(source);
  }

  #showOff(source: 'microphone' | 'camera'): void {
    const isCamera = source === 'camera';
    const key: MessageKey = isCamera ? 'social.callCameraFailed' : 'social.callMicrophoneFailed';
    // Changes the wish itself and not just the message, so a later rejoin doesn't turn the device
    // on again.
    this.store.update({
      [isCamera ? 'cameraEnabled' : 'microphoneEnabled']: false,
      error: t(key),
    });
  }

  /** A session that has come back by itself tells nobody what it couldn't turn on again. */
  #showFailures(media: MediaSession): void {
    // Compares what the user wants with what the local peer sends; without a local peer, both
    // count as missing. If both failed, the microphone's message is written last and stays.
    const { microphoneEnabled, cameraEnabled } = this.store.getState();
    const own = media.peers().find(({ local }) => local);
    if (cameraEnabled && !own?.video) this.#showOff('camera');
    if (microphoneEnabled && !own?.audio) this.#showOff('microphone');
  }

  #watch(runtime: NativeImCallRuntime, media: MediaSession): void {
    const update = () => this.#update(runtime, media);
    media.subscribeQuality((quality) => {
      if (runtime.media === media) followNetworkQuality(this.store, runtime, quality);
    });
    media.subscribe(update);
    this.store.update({ room: media });
    // The other person may have been in the room before the subscription, and then no event would
    // tell of them.
    update();
  }

  #update(runtime: NativeImCallRuntime, media: MediaSession): void {
    const { store } = this;
    if (!store.isCurrent(runtime) || runtime.media !== media) return;
    const others = media.peers().filter(({ local }) => !local);
    // Someone whose video is on but has no stream URL yet counts for neither: the video isn't
    // available, and the camera isn't off.
    store.update({
      remoteVideoAvailable: others.some(({ video, streamURL }) => video && streamURL),
      remoteCameraOff: others.length > 0 && !others.some(({ video }) => video),
    });
    if (runtime.mediaConnected) this.#followOther(runtime, others.length > 0);
    // What follows runs once per call, when the first other person appears. #lose leaves
    // mediaConnected true, which makes the next join a rejoin.
    if (runtime.mediaConnected || others.length === 0) return;
    runtime.mediaConnected = true;
    store.updateCall({ stage: 'connected' });
    store.update({
      error: runtime.audioRouteFailed ? t('social.callAudioOutputUnavailable') : null,
    });
    const { active } = store.getState();
    if (!active) return;
    // Noted before sending, so the poll counts its interval from this first heartbeat.
    runtime.lastHeartbeat = clock.monotonicNow();
    const heartbeat = describeCallHeartbeat(active);
    store.ports.service.heartbeatImPrivateCall(heartbeat).catch((error: unknown) => {
      if (store.isCurrent(runtime)) store.report(error);
    });
  }

  #followOther(runtime: NativeImCallRuntime, isThere: boolean): void {
    const { store } = this;
    if (isThere) {
      clearTimeout(runtime.absenceTimer);
      runtime.absenceTimer = undefined;
      if (store.getState().isOtherGone) store.update({ isOtherGone: false });
    } else {
      // Further updates during an absence don't put the end off: gone at 0 s, with updates at 2 s
      // and 4 s, still means isOtherGone at 6 s. The id also stays after firing, until the other
      // one returns.
      runtime.absenceTimer ??= setTimeout(() => store.update({ isOtherGone: true }), ABSENCE_MS);
    }
  }

  /**
   * Once the session is ready, 'reconnecting' only shows a message and the session may mend
   * itself; 'ended' loses it. Before that, either state loses it.
   */
  #follow(runtime: NativeImCallRuntime, state: RtcConnectionState): void {
    const isBroken = state === 'reconnecting' || state === 'ended';
    // One that breaks while it is joined starts over: what was on would stay off.
    const isLost = runtime.mediaReady ? state === 'ended' : isBroken;
    if (isLost) this.#lose(runtime);
    else if (state === 'reconnecting') this.store.update({ error: t('social.callReconnecting') });
    else if (state === 'connected') this.store.update({ error: null });
  }

  /**
   * Either clears the way for another join or ends the call. A first join that fails for a reason
   * other than the connection, with its session still in place, ends it with 'connect_failed'. If
   * no session was opened yet, both sides below are undefined, which doesn't count as cleared.
   */
  #fail(runtime: NativeImCallRuntime, media: MediaSession | undefined, error: unknown): void {
    const { store } = this;
    // What was lost meanwhile has been cleared, and may be on its way back.
    const isCleared = runtime.media !== media;
    const isTriedAgain = runtime.mediaConnected || isCleared || isConnectionFailure(error);
    if (isTriedAgain && !isCleared) this.#lose(runtime);
    // Comes after #lose, since report picks its text by mediaReady: a call that was connected
    // before then reads as reconnecting.
    store.report(error);
    if (isTriedAgain) {
      // Asks for a poll now; with flight cleared, it can join again.
      store.news.emit();
      return;
    }
    store.finish('connect_failed').catch((failure: unknown) => {
      captureError(failure, { operation: 'selfhosted_call_failed_connect_cleanup' });
    });
  }

  /** The next poll joins anew. */
  #lose(runtime: NativeImCallRuntime): void {
    // Kept aside, because the disconnect below runs in its turn, after the field has been cleared.
    const { media } = runtime;
    stopWatching(runtime);
    // stopWatching stops the timer but leaves its id, and with that #followOther would never start
    // another.
    runtime.absenceTimer = undefined;
    runtime.media = undefined;
    runtime.flight = undefined;
    runtime.mediaReady = false;
    runtime.videoSuspended = false;
    // Takes its turn among the sound steps, so none of them is cut off midway. The catch matters
    // as well: the next join and the release of the call both await this promise.
    runtime.recoveryCleanup = runtime
      .audioControls(async () => media?.disconnect())
      .catch((error: unknown) => {
        captureError(error, { operation: 'selfhosted_private_call' });
      });
    this.store.update({
      room: null,
      remoteVideoAvailable: false,
      remoteCameraOff: false,
      isOtherGone: false,
      error: t('social.callReconnecting'),
    });
  }

  #requireCurrent(runtime: NativeImCallRuntime): void {
    if (!this.store.isCurrent(runtime)) throw new Error('RTC_SESSION_IDENTITY_STALE');
  }

  #requireMedia(runtime: NativeImCallRuntime, media: MediaSession): void {
    this.#requireCurrent(runtime);
    if (runtime.media !== media) throw new Error('RTC_MEDIA_RECOVERY_PENDING');
  }
}
