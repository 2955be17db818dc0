/*
 * Takes a tap through permission, device lease, capture and file reading to a preview that can be
 * sent. `#start`, `#capture` and `#preview` each mark one stage, and `toggle` and `cancel` choose
 * what to do by which of them is set. Running work can't be interrupted midway, so giving up sets
 * `isCancelled`, and `#isCurrent` is asked again after the waits. Once a capture exists, its
 * endings lead to `#close`, which gives the phone back and either keeps the recording or removes
 * its file. `follow` supplies the input before anything can start.
 */
import '@/ui/i18n/messages/messagingVoice';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { type ImAttachment, VOICE_MAX_DURATION_SECONDS } from '@/im/model/attachmentPolicy';
import { tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { appState } from '@/platform/app-state/appState';
import type { RecordingEnd } from '@/platform/audio/types';
import { notifyRecoverableError } from '@/ui/errors/recoverableActions';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { attachmentErrorMessageKey } from '../attachments/attachmentErrorMessageKey';
import { askForMicrophone } from './askForMicrophone';
import { HeldPreview, removeRecording } from './HeldPreview';
import { readRecording, toVoiceSeconds } from './readRecording';
import type { VoiceRecorderInput, VoiceRecorderState } from './types';
import { VoiceCapture } from './VoiceCapture';

/** What belongs to one conversation, and may have been given up. */
interface Work {
  /**
   * `VoiceCapture` has these two fields as well, so `#isCurrent` can judge a start and a capture
   * alike.
   */
  readonly scope: string;
  isCancelled: boolean;
}

const IDLE: VoiceRecorderState = {
  phase: 'idle',
  seconds: 0,
  preview: null,
  sendingPreview: false,
};
const MIN_MS = 1000;
/** A recording that ended by itself ran to its limit, but for the last second. */
const COMPLETE_MS = (VOICE_MAX_DURATION_SECONDS - 1) * 1000;
/**
 * Short enough that the shown second lags the recorder by about a fifth of a second at most in
 * normal running.
 */
const SAMPLE_MS = 200;

/** Records one voice message at a time, and holds it until the user sends or discards it. */
export class VoiceRecorder extends StateHolder<VoiceRecorderState> {
  /**
   * Null after closing, which makes all work count as no longer current and leaves nobody to be
   * told.
   */
  #input: VoiceRecorderInput | null = null;
  /** Exists while the user is asked for the microphone. */
  #start: Work | null = null;
  /**
   * Set until `#close` has given everything back, so a tap during the clean-up can't begin a
   * second recording.
   */
  #capture: VoiceCapture | null = null;
  #preview: HeldPreview | null = null;

  constructor() {
    super(IDLE);
  }

  /** Takes what the conversation's screen says now, and gives up what no longer fits. */
  follow(input: VoiceRecorderInput): void {
    // Read before the input is replaced: it is the change from enabled to disabled that cancels,
    // not each call that says disabled.
    const wasEnabled = this.#input?.enabled;
    this.#input = input;
    const { scope, enabled } = input;
    // At most one of the two is set, since `#begin` clears `#start` before it creates a capture.
    const work = this.#capture ?? this.#start;
    if ((wasEnabled && !enabled) || (work && work.scope !== scope)) void this.cancel();
    if (this.#preview && this.#preview.scope !== scope) void this.discardPreview();
  }

  /** Listens to the app's coming and going until the function that this gives is called. */
  readonly open = (): (() => void) => {
    const unsubscribe = appState.subscribe((status) => {
      // Becoming inactive ends a capture but spares a pending permission question and a waiting
      // preview. The background ends those as well.
      if (status === 'background' || (status === 'inactive' && this.#capture)) void this.cancel();
    });
    return () => {
      // Goes first, so whatever the cancel below still sets off finds no conversation to report
      // to.
      this.#input = null;
      unsubscribe();
      void this.cancel();
    };
  };

  /**
   * One button for all phases: a running recording is finished and kept, one that is stopping is
   * left alone, a start under way is cancelled, and a waiting preview blocks a new start.
   */
  readonly toggle = async (): Promise<void> => {
    if (this.#capture?.phase === 'recording') await this.#finish(this.#capture, true);
    else if (this.#capture?.phase === 'stopping') return;
    else if (this.#capture || this.#start) await this.cancel();
    else if (!this.#preview) await this.#begin();
  };

  readonly cancel = async (): Promise<void> => {
    if (this.#start) {
      // `#start` itself stays set until `#begin` comes back from its wait. Another tap meanwhile
      // cancels again and doesn't ask a second time.
      this.#start.isCancelled = true;
      this.change({ phase: 'idle' });
    }
    const capture = this.#capture;
    if (!capture) return this.discardPreview();
    capture.isCancelled = true;
    // A capture that is preparing or stopping already has someone taking it to `#close`; here it's
    // enough to set the flag and wait for the end.
    if (capture.phase === 'recording') await this.#finish(capture, false);
    else await capture.done;
  };

  readonly discardPreview = async (): Promise<void> => {
    const preview = this.#preview;
    // Cleared before the wait, so a second call finds nothing left to discard.
    this.#preview = null;
    this.change({ preview: null });
    await preview?.discard();
  };

  readonly sendPreview = async (): Promise<void> => {
    const preview = this.#preview;
    const input = this.#input;
    if (!preview || this.getState().sendingPreview) return;
    if (!input?.enabled || input.scope !== preview.scope) return this.discardPreview();
    this.change({ sendingPreview: true });
    try {
      const isSent = await preview.send(input.onSend);
      // The user may have discarded this preview during the send. A result of false keeps it, so
      // it can be sent again.
      if (isSent && this.#preview === preview) await this.discardPreview();
    } catch (error) {
      captureError(error, { operation: 'native_im_voice_preview_send' });
      // A failure is logged in any case but shown only while the same conversation is open.
      if (this.#input?.scope === preview.scope) this.#tellFailure(error, 'social.voiceFailed');
    } finally {
      this.change({ sendingPreview: false });
    }
  };

  async #begin(): Promise<void> {
    const scope = this.#input?.scope ?? '';
    const start: Work = { scope, isCancelled: false };
    if (!this.#isCurrent(start)) return;
    this.#start = start;
    this.change({ phase: 'preparing' });
    this.#tell(null);
    let isAllowed: boolean | null = null;
    try {
      // True goes on to record, false is a refusal the user is told about, and null means the
      // start was given up and ends silently.
      isAllowed = await askForMicrophone(() => this.#isCurrent(start));
      if (isAllowed === false) this.#tell('social.voicePermissionRequired');
    } catch (error) {
      captureError(error, { operation: 'native_im_voice_recording_permission' });
      if (this.#isCurrent(start)) this.#tellFailure(error, 'social.voiceFailed');
    }
    // There is no wait between this and the new capture in `#record`, so no tap can slip in while
    // neither is set.
    this.#start = null;
    if (isAllowed && this.#isCurrent(start)) await this.#record(scope);
    else this.change({ phase: 'idle' });
  }

  async #record(scope: string): Promise<void> {
    const lease = tryAcquireNativeImMediaLease('recording');
    if (!lease) {
      this.change({ phase: 'idle' });
      this.#tell('social.voiceFailed');
      return;
    }
    const capture = new VoiceCapture(scope, {
      lease,
      onEnd: (end) => this.#followEnd(capture, end),
      onError: (error) => this.#report(error, capture),
    });
    this.#capture = capture;
    let isRecording = false;
    try {
      // False means given up during preparation, an exception means a failure; both go on to
      // `#close`, which hands back whatever was already taken.
      isRecording = await capture.start(() => this.#isCurrent(capture));
    } catch (error) {
      this.#report(error, capture);
    }
    if (!isRecording) return this.#close(capture, capture.uri);
    this.change({ phase: 'recording', seconds: 0 });
    const sampling = setInterval(() => {
      if (capture.phase === 'recording') this.change({ seconds: toVoiceSeconds(capture.elapsed) });
    }, SAMPLE_MS);
    // `done` settles at the end of `giveBack`, so the timer stops however the recording ends.
    void capture.done.then(() => clearInterval(sampling));
  }

  /** `end` is there when the recorder has stopped by itself. */
  async #finish(capture: VoiceCapture, isKept: boolean, end?: { uri: string | null }) {
    // The user, a cancel and the device can all end a recording. The first changes the phase
    // before any wait, and later ones return here.
    if (capture.phase !== 'recording') return;
    capture.phase = 'stopping';
    this.change({ phase: 'stopping' });
    // Taken before stopping. The clock measures a recording that ended by itself, the recorder's
    // own count one that was stopped from here.
    const length = end ? capture.sinceStart : capture.elapsed;
    let attachment: ImAttachment | null = null;
    let uri = end?.uri ?? null;
    try {
      await capture.stop(end !== undefined);
      uri ??= capture.uri;
      if (isKept && this.#isCurrent(capture)) {
        // 999 ms is reported as too short and leaves no attachment, while 1000 ms is read and
        // becomes a preview.
        if (length < MIN_MS) this.#tell('social.voiceTooShort');
        else attachment = await readRecording(uri, length);
      }
    } catch (error) {
      this.#report(error, capture);
    }
    await this.#close(capture, uri, attachment);
  }

  #followEnd(capture: VoiceCapture, end: RecordingEnd): void {
    // The device may also report an end that was asked for; by then the phase is `stopping` and
    // there is nothing to do.
    if (capture.phase !== 'recording') return;
    if (end.kind === 'failed') {
      const error = new Error(end.message ?? 'Recording interrupted');
      // Has to come before the cancel, which marks the capture as given up and would silence the
      // message.
      this.#report(error, capture, 'social.voiceInterrupted');
      void this.cancel();
      return;
    }
    // With a limit of 60 the line lies at 59,000 ms: an end at 59,200 is kept, one at 5,000 is
    // dropped as interrupted.
    const isComplete = capture.sinceStart >= COMPLETE_MS;
    if (!isComplete && this.#isCurrent(capture)) this.#tell('social.voiceInterrupted');
    void this.#finish(capture, isComplete, end);
  }

  /** The recording becomes the preview if it is still wanted; else its file goes. */
  async #close(
    capture: VoiceCapture,
    uri: string | null,
    attachment: ImAttachment | null = null,
  ): Promise<void> {
    await capture.giveBack();
    this.#capture = null;
    // Asked again after the wait, in which the conversation may have changed or the user
    // cancelled.
    const preview = attachment && this.#isCurrent(capture) ? attachment : null;
    this.#preview = preview && new HeldPreview(capture.scope, preview);
    this.change({ phase: 'idle', preview });
    // Covers cancelled, too short, interrupted and unreadable recordings alike: a file without a
    // preview has no owner left to remove it.
    if (uri && !preview) await removeRecording(uri);
  }

  #isCurrent({ scope, isCancelled }: Work): boolean {
    const isWanted = !isCancelled && this.#input?.enabled && this.#input.scope === scope;
    // Merely being inactive doesn't count as gone here. The comparison with true turns a missing
    // input into false.
    return isWanted === true && appState.current() !== 'background';
  }

  #report(error: unknown, work: Work, fallbackKey: MessageKey = 'social.voiceFailed'): void {
    captureError(error, { operation: 'native_im_voice_recording' });
    if (this.#isCurrent(work)) this.#tellFailure(error, fallbackKey);
  }

  #tellFailure(error: unknown, fallbackKey: MessageKey): void {
    this.#tell(attachmentErrorMessageKey(error, fallbackKey));
    notifyRecoverableError(error, 'APP-VOICE-001');
  }

  #tell(key: MessageKey | null): void {
    // A null key passes through as null and clears the line.
    this.#input?.onError(key && t(key));
  }
}
