/*
 * Takes a host from a preview or straight from the room to a running broadcast, and undoes what is
 * half done when a step fails or the host gives up. Previews and starts both run through attempt,
 * which lets one run at a time, numbers it, publishes its phase and turns failures into a message.
 * Cancelling or leaving raises the number, which makes the running work outdated without
 * interrupting it. That work therefore has to ask isCurrent after each wait and release what it
 * opened itself.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { LiveStart } from '../room/liveRoomPresentation';
import type { LiveBroadcastPorts } from './broadcastPorts';
import { liveFailureText } from './liveFailure';
import { requireCapture } from './requireCapture';

export interface LiveBroadcastState {
  /**
   * Null while neither a preview nor a start is under way.
   */
  readonly starting: LiveStart | null;
  readonly videoPreviewReady: boolean;
  /** What this device has put on air. */
  readonly publishedMode: ImLiveBroadcastMode | null;
}

type Phase = LiveStart['phase'];

/**
 * What a run gets to work with: its mode, a test whether it still counts, and a way to report its
 * phase.
 */
interface Attempt {
  readonly mode: ImLiveBroadcastMode;
  readonly isCurrent: () => boolean;
  readonly reach: (phase: Phase) => void;
}

/** One host's way on air, in one room: a preview, the start, and what both leave behind. */
export class LiveBroadcast extends StateHolder<LiveBroadcastState> {
  /** Raised by whatever makes the work under way count no more. */
  private attempts = 0;
  private isBusy = false;
  /**
   * Whether a video preview stands ready to be published; startBroadcast reads it to skip
   * permissions and connecting.
   */
  private isPrepared = false;

  constructor(
    private readonly roomId: string,
    private readonly ports: LiveBroadcastPorts,
  ) {
    super({ starting: null, videoPreviewReady: false, publishedMode: null });
  }

  readonly prepareVideoPreview = (): Promise<void> =>
    this.attempt('video', 'preparing', async (attempt) => {
      const { media, choices, askPermissions } = this.ports;
      const wanted = { microphone: true, camera: true };
      await requireCapture(askPermissions, wanted, 'social.liveCapturePermission');
      // Nothing has been opened yet, so an outdated attempt can simply return here, and again
      // after connecting.
      if (!attempt.isCurrent()) return;
      attempt.reach('connecting');
      await this.connect();
      if (!attempt.isCurrent()) return;
      // Read after the waits, so a switch the host flipped in the meantime still counts.
      const { microphoneEnabled, previewMirrors } = choices();
      const { isCurrent } = attempt;
      const options = { microphoneEnabled, previewMirrors, isCurrent };
      await media.prepareNativeLiveBroadcast(this.roomId, { mode: 'video', ...options });
      // cancelVideoPreview may have run before this preview existed, so the attempt has to cancel
      // it itself.
      if (!isCurrent()) {
        await media.cancelNativeLiveBroadcastPreview(this.roomId);
        return;
      }
      this.isPrepared = true;
      this.change({ videoPreviewReady: true });
      this.ports.screen().setStatus('waiting');
    });

  /** With the camera off, a start with pictures is one with sound alone. */
  readonly startBroadcast = (wanted: ImLiveBroadcastMode): Promise<void> => {
    // With the camera off, a wanted 'video' becomes 'audio'. usesPreview is then false even if a
    // preview is ready, and the start begins at 'preparing'.
    const mode = this.ports.choices().cameraEnabled ? wanted : 'audio';
    const usesPreview = mode === 'video' && this.isPrepared;
    return this.attempt(mode, usesPreview ? 'publishing' : 'preparing', async (attempt) => {
      // Tells the catch below which cleanup fits: a broadcast already on air is stopped, while a
      // preview that didn't get there is cancelled.
      let isOnAir = false;
      const onAir = () => {
        isOnAir = true;
      };
      try {
        await this.goOnAir(attempt, usesPreview, onAir);
      } catch (error) {
        if (isOnAir) await this.cleanUp('stopNativeLiveBroadcast', 'start_cleanup');
        else if (usesPreview) {
          await this.cleanUp('cancelNativeLiveBroadcastPreview', 'preview_cleanup');
        }
        this.isPrepared = false;
        if (attempt.isCurrent()) this.change({ videoPreviewReady: false });
        // Passed on so that attempt reports it and tells the host; the cleanup above swallows its
        // own failures and can't replace this error.
        throw error;
      }
    });
  };

  readonly cancelVideoPreview = async (): Promise<void> => {
    if (!this.isPrepared && !this.isBusy) return;
    // Comes before the wait for the cancel, so the work under way is outdated at once and a new
    // attempt may begin.
    this.abandon();
    // An abandoned attempt no longer clears starting when it ends, so it has to be cleared here.
    this.change({ videoPreviewReady: false, starting: null });
    this.ports.screen().setStatus('waiting');
    try {
      await this.ports.media.cancelNativeLiveBroadcastPreview(this.roomId);
    } catch (error) {
      captureError(error, { operation: 'native_im_live_preview_cancel', roomId: this.roomId });
      const text = liveFailureText(error, 'social.livePreviewCancelFailed');
      this.ports.screen().setError(text);
    }
  };

  /** A host who goes, or may host no longer, leaves the room. */
  end(): void {
    // Read before abandon lowers both flags; it decides only under which name a failed leave is
    // reported.
    const isHalfway = this.isBusy || this.isPrepared;
    this.abandon();
    void this.cleanUp('leaveNativeLiveRoom', isHalfway ? 'start_cancel' : 'host_leave');
  }

  private async goOnAir(attempt: Attempt, usesPreview: boolean, onAir: () => void): Promise<void> {
    const { roomId, ports } = this;
    const { media } = ports;
    const { mode } = attempt;
    if (!usesPreview) {
      const { microphoneEnabled: microphone } = ports.choices();
      const refusal =
        mode === 'audio' ? 'social.liveMicPermission' : 'social.liveCapturePermission';
      // Asks only for what will be used: sound alone with the microphone switched off asks for
      // neither permission.
      const wanted = { microphone, camera: mode === 'video' };
      await requireCapture(ports.askPermissions, wanted, refusal);
      if (!attempt.isCurrent()) return;
      attempt.reach('connecting');
      await this.connect();
      if (!attempt.isCurrent()) return;
    }
    // Not waited for: a broadcast goes on air even if its comments can't be joined.
    ports.joinComments().catch((error) => this.report(error, 'comment_join'));
    attempt.reach('publishing');
    const { microphoneEnabled, previewMirrors } = ports.choices();
    if (usesPreview) await media.publishPreparedNativeLiveBroadcast(roomId, mode);
    else await media.startNativeLiveBroadcast(roomId, { mode, microphoneEnabled, previewMirrors });
    // Must come before the announcement, whose failure would otherwise leave the published media
    // running.
    onAir();
    // Asked here and again below: a host who goes while publishing isn't announced, and one who
    // goes during the announcement is still caught. Both cases end in the stop.
    if (attempt.isCurrent()) {
      attempt.reach('finishing');
      await ports.announce(mode);
    }
    if (!attempt.isCurrent()) {
      await media.stopNativeLiveBroadcast(roomId);
      return;
    }
    this.isPrepared = false;
    this.change({ videoPreviewReady: false, publishedMode: mode });
    ports.onStarted(mode);
    ports.screen().setStatus('live');
    ports
      .screen()
      .refresh()
      .catch((error) => this.report(error, 'start_refresh'));
  }

  /** Runs one preview or start at a time, and tells the screen how far it is. */
  private async attempt(
    mode: ImLiveBroadcastMode,
    first: Phase,
    run: (attempt: Attempt) => Promise<void>,
  ): Promise<void> {
    const { ports } = this;
    // A second call while one is running is dropped, not queued, and its promise resolves without
    // an error.
    if (this.isBusy || !ports.isCurrent() || !ports.isFocused()) return;
    this.isBusy = true;
    this.attempts += 1;
    const number = this.attempts;
    // If attempt 1 is abandoned, the counter moves to 2 and the next attempt gets 3, so attempt 1
    // can't become current again.
    const isCurrent = () => number === this.attempts && ports.isCurrent();
    let phase = first;
    const reach = (next: Phase) => {
      // Kept in a local variable too, so the error report can name the phase in which the attempt
      // failed.
      phase = next;
      if (isCurrent()) this.change({ starting: { mode, phase } });
    };
    reach(first);
    ports.screen().setStatus('joining');
    ports.screen().setError(null);
    try {
      // Thrown inside the try block, so a missing sign-in takes the same way to the screen as a
      // failed step.
      if (!ports.isSignedIn()) throw new Error('social.liveStartNotReady');
      await run({ mode, isCurrent, reach });
    } catch (error) {
      // Errors of an outdated attempt are dropped; the host gave it up and should see nothing of
      // it.
      if (isCurrent()) {
        const businessCode = error instanceof AppBusinessError ? error.code : undefined;
        const { roomId } = this;
        captureError(error, {
          operation: 'native_im_live_start',
          roomId,
          phase,
          mode,
          businessCode,
        });
        ports.screen().setStatus('waiting');
        ports.screen().setError(liveFailureText(error, 'social.liveStartFailed'));
      }
    } finally {
      // Compares the number alone, so the busy flag also falls when the ports are no longer
      // current. After an abandon the flag may belong to a newer attempt and is left as it is.
      if (number === this.attempts) {
        this.isBusy = false;
        this.change({ starting: null });
      }
    }
  }

  private async connect(): Promise<void> {
    await Promise.all([this.ports.prepareRoom(), this.ports.connectMessaging()]);
  }

  /**
   * Outdates the running attempt and frees the way for the next; releasing the media is left to
   * the caller.
   */
  private abandon(): void {
    this.attempts += 1;
    this.isBusy = false;
    this.isPrepared = false;
  }

  private async cleanUp(
    how: 'leaveNativeLiveRoom' | 'stopNativeLiveBroadcast' | 'cancelNativeLiveBroadcastPreview',
    operation: string,
  ): Promise<void> {
    // Reports a failed release instead of throwing, which lets end go without waiting and
    // startBroadcast rethrow its first error.
    await this.ports.media[how](this.roomId).catch((error) => this.report(error, operation));
  }

  private report(error: unknown, operation: string): void {
    captureError(error, { operation: `native_im_live_${operation}`, roomId: this.roomId });
  }
}
