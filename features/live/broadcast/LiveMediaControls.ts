/*
 * Runs the user's switches for microphone, camera, camera side, mirror and beauty, and starts or
 * leaves the video preview. The switches pass through one guarded runner, which drops a request
 * while another is under way or the scope is no longer current, and turns a failure into text on
 * the room's error line. Whether microphone and camera are on is held by the screen: it is read
 * through a port and written back through setters, while the class itself keeps just the busy flag
 * and a note of its own error. The preview steps bypass the runner and set mode, microphone and
 * camera together.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { normalizeNativeLiveBroadcastMode } from '../media/liveMediaState';
import type * as liveSession from '../media/liveSession';
import { liveFailureText } from './liveFailure';

/** The user's own microphone and camera, as the room's screen holds them. */
export interface LiveMediaChoices {
  /** By the room's moderators. */
  readonly microphoneLocked: boolean;
  readonly microphoneEnabled: boolean;
  readonly setMicrophoneEnabled: (isEnabled: boolean) => void;
  readonly cameraEnabled: boolean;
  readonly setCameraEnabled: (isEnabled: boolean) => void;
  /** The user speaks in somebody else's room. */
  readonly cohost: boolean;
  readonly hostPublishing: boolean;
  readonly roomBroadcastMode: ImLiveBroadcastMode;
  readonly setMediaMode: (mode: ImLiveBroadcastMode) => void;
  readonly setError: (text: string | null) => void;
  readonly prepareVideoPreview: () => unknown;
  readonly cancelVideoPreview: () => Promise<unknown>;
}

export interface LiveMediaControlPorts {
  /**
   * Asked again after a wait and before the screen is written to, since the scope may have ended
   * meanwhile.
   */
  readonly isCurrent: () => boolean;
  /**
   * A function rather than a value, so that a step after a wait can read the screen's choices
   * anew.
   */
  readonly choices: () => LiveMediaChoices;
  readonly askPermissions: typeof requestMediaCapturePermissions;
  readonly hasBeauty: boolean;
  readonly media: Pick<
    typeof liveSession,
    | 'getNativeLiveRoomSession'
    | 'setNativeLiveMicrophone'
    | 'setNativeLiveCamera'
    | 'setNativeLiveHostVideo'
    | 'setNativeLiveCohostMicrophone'
    | 'setNativeLiveCohostVideo'
    | 'switchNativeLiveCamera'
    | 'toggleNativeLivePreviewMirror'
    | 'toggleNativeLiveCameraBeauty'
  >;
}

/** The switches of microphone and camera, one at a time. */
export class LiveMediaControls extends StateHolder<{ readonly isBusy: boolean }> {
  /** The room's error line tells of a switch. */
  private saysFailure = false;

  constructor(
    private readonly roomId: string,
    private readonly ports: LiveMediaControlPorts,
  ) {
    super({ isBusy: false });
  }

  readonly toggleMicrophone = (): Promise<void> =>
    this.run('microphone_change', 'social.liveMicPermission', async () => {
      const { media, isCurrent, choices } = this.ports;
      const { microphoneEnabled, setMicrophoneEnabled, microphoneLocked, cohost } = choices();
      this.requireConnected();
      if (microphoneLocked) throw new Refusal('social.liveMicrophoneLocked');
      const next = !microphoneEnabled;
      // Shown before the media answers, so the catch below has to undo it: with the microphone on,
      // next is false, and a failed call sets true again.
      setMicrophoneEnabled(next);
      try {
        // A speaker in somebody else's room goes through the cohost call, which also takes the
        // room and the scope's check.
        await (cohost
          ? media.setNativeLiveCohostMicrophone(this.roomId, next, isCurrent)
          : media.setNativeLiveMicrophone(next));
      } catch (error) {
        // The error is thrown on after the way back, because the text and the log entry are made
        // in run.
        if (isCurrent()) setMicrophoneEnabled(!next);
        throw error;
      }
    });

  readonly toggleCamera = (): Promise<void> =>
    this.run('camera_change', 'social.liveCapturePermission', async () => {
      const { media, isCurrent, choices } = this.ports;
      const { cameraEnabled, cohost, hostPublishing, roomBroadcastMode } = choices();
      const next = !cameraEnabled;
      this.requireConnected();
      // The room's mode limits turning on alone; a camera that is on can still be turned off in an
      // audio room.
      if (next && roomBroadcastMode !== 'video') throw new Refusal('social.liveAudioOnly');
      // Leave is asked for here only when the picture goes on air; otherwise the code goes
      // straight to the media call. False means that the scope ended during the question, so the
      // switch stops without an error.
      if (next && (cohost || hostPublishing) && !(await this.mayUseCamera())) return;
      if (cohost) await media.setNativeLiveCohostVideo(this.roomId, next, isCurrent);
      else if (hostPublishing) await media.setNativeLiveHostVideo(this.roomId, next, isCurrent);
      else await media.setNativeLiveCamera(next);
      // Unlike the microphone, the camera is shown as changed only after the media call has
      // succeeded, so a failure leaves nothing to undo.
      if (isCurrent()) choices().setCameraEnabled(next);
    });

  readonly switchCamera = (): Promise<void> =>
    this.runInVideoRoom('camera_switch', 'social.liveSwitchCameraFailed', () => {
      this.requireConnected();
      return this.ports.media.switchNativeLiveCamera();
    });

  readonly toggleMirror = (): Promise<void> =>
    this.runInVideoRoom('camera_mirror', 'social.liveMirrorFailed', () =>
      this.ports.media.toggleNativeLivePreviewMirror(this.roomId),
    );

  readonly toggleBeauty = async (): Promise<void> => {
    // Beauty works on a running camera, so without one, or without support for it, the call ends
    // before the busy flag is touched.
    if (!this.ports.hasBeauty || !this.ports.choices().cameraEnabled) return;
    await this.runInVideoRoom('camera_beauty', 'social.liveBeautyFailed', () =>
      this.ports.media.toggleNativeLiveCameraBeauty(this.roomId),
    );
  };

  readonly beginVideoPreview = (): void => {
    const choices = this.ports.choices();
    if (choices.roomBroadcastMode !== 'video') {
      choices.setError(t('social.liveAudioOnly'));
      return;
    }
    this.takeUsualChoices(choices);
    // Not waited for, and outside run: the busy flag doesn't cover the preview, and no failure of
    // it is put on the error line from here.
    void choices.prepareVideoPreview();
  };

  /** Works whatever else is under way. */
  readonly exitVideoPreview = async (): Promise<void> => {
    await this.ports.choices().cancelVideoPreview();
    // Reached only if the cancelling succeeded; a rejection goes to the caller and leaves the
    // choices as they were. The choices are read a second time because the first reading is older
    // than the wait.
    if (this.ports.isCurrent()) this.takeUsualChoices(this.ports.choices());
  };

  /**
   * The microphone comes on unless the moderators lock it, the camera only if the normalized mode
   * is video. A locked microphone in a video room thus gives microphone off, camera on.
   */
  private takeUsualChoices(choices: LiveMediaChoices): void {
    const mode = normalizeNativeLiveBroadcastMode(choices.roomBroadcastMode);
    choices.setMediaMode(mode);
    choices.setMicrophoneEnabled(!choices.microphoneLocked);
    choices.setCameraEnabled(mode === 'video');
  }

  private async mayUseCamera(): Promise<boolean> {
    const { camera } = await this.ports.askPermissions({ camera: true, microphone: false });
    // Stands before the look at the answer, so that one arriving too late ends quietly instead of
    // as a refusal.
    if (!this.ports.isCurrent()) return false;
    if (camera !== 'granted') throw new Refusal('social.liveCapturePermission');
    return true;
  }

  private requireConnected(): void {
    const { connected } = this.ports.media.getNativeLiveRoomSession(this.roomId);
    if (!connected) throw new Refusal('social.liveMediaReconnecting');
  }

  private async runInVideoRoom(
    operation: string,
    failure: MessageKey,
    action: () => Promise<unknown>,
  ): Promise<void> {
    if (this.ports.choices().roomBroadcastMode !== 'video') return;
    await this.run(operation, failure, async () => action());
  }

  private async run(
    operation: string,
    failure: MessageKey,
    action: () => Promise<unknown>,
  ): Promise<void> {
    const { isCurrent, choices } = this.ports;
    // Requests are dropped, not queued: a second tap during a switch resolves at once and does
    // nothing. No await stands between this check and the busy flag, so another call can't slip in
    // between.
    if (this.getState().isBusy || !isCurrent()) return;
    this.change({ isBusy: true });
    try {
      await action();
      // Clears the line only if an earlier switch wrote to it. After a failed mirror change, for
      // instance, the next switch that succeeds removes the text; with no such failure, the line
      // is left alone.
      if (this.saysFailure && isCurrent()) choices().setError(null);
      this.saysFailure = false;
    } catch (error) {
      // A refusal is an expected answer, so it reaches the error line but not the log.
      if (!(error instanceof Refusal)) {
        captureError(error, { operation: `native_im_live_${operation}`, roomId: this.roomId });
      }
      if (isCurrent()) choices().setError(liveFailureText(error, failure));
      this.saysFailure = true;
    } finally {
      // In finally, so that early returns and failures also free the switches; a flag left set
      // would block each later one.
      this.change({ isBusy: false });
    }
  }
}

/** What a switch says by itself; nothing has failed. */
class Refusal extends Error {
  constructor(readonly key: MessageKey) {
    super(key);
  }
}
