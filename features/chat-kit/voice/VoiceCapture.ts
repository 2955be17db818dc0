import { VOICE_MAX_DURATION_SECONDS } from '@/im/model/attachmentPolicy';
import type { NativeImMediaLease } from '@/im/rtc/mediaLease';
import { audio } from '@/platform/audio/audio';
import type { AudioRecorder, RecordingEnd } from '@/platform/audio/types';
import { clock } from '@/platform/clock/clock';

interface VoiceCapturePorts {
  readonly lease: NativeImMediaLease;
  readonly onEnd: (end: RecordingEnd) => void;
  /** What goes wrong while everything is given back. */
  readonly onError: (error: unknown) => void;
}

/** One recording, and what it holds of the phone: the device lease, the audio session and the microphone. */
export class VoiceCapture {
  phase: 'preparing' | 'recording' | 'stopping' = 'preparing';
  isCancelled = false;
  #isSessionOpen = false;
  #isPrepared = false;
  #recorder: AudioRecorder | null = null;
  #startedAt = 0;
  #settle = () => {};
  /** Settles when all is given back. */
  readonly done = new Promise<void>((resolve) => {
    this.#settle = resolve;
  });

  constructor(
    readonly scope: string,
    private readonly ports: VoiceCapturePorts,
  ) {}

  /** The recorder's own count, in milliseconds. */
  get elapsed(): number {
    return this.#recorder?.elapsed ?? 0;
  }

  get sinceStart(): number {
    return Math.max(0, clock.monotonicNow() - this.#startedAt);
  }

  get uri(): string | null {
    return this.#recorder?.uri ?? null;
  }

  /** Whether it records now: not when it was given up meanwhile. */
  async start(isCurrent: () => boolean): Promise<boolean> {
    await this.ports.lease.ready();
    if (!isCurrent()) return false;
    this.#isSessionOpen = true;
    await audio.setRecordingMode(true);
    if (!isCurrent()) return false;
    const recorder = audio.createRecorder(this.ports.onEnd);
    this.#recorder = recorder;
    this.#isPrepared = true;
    await recorder.prepare();
    if (!isCurrent()) return false;
    this.#startedAt = clock.monotonicNow();
    recorder.record(VOICE_MAX_DURATION_SECONDS);
    this.phase = 'recording';
    return true;
  }

  /** The recorder, unless it has stopped by itself, and then the audio session. */
  async stop(hasEnded: boolean): Promise<void> {
    const isRunning = this.#isPrepared && !hasEnded;
    this.#isPrepared = false;
    if (isRunning) await this.#recorder?.stop();
    await this.#closeSession();
  }

  /** Never fails: whoever calls or records next needs the lease. */
  async giveBack(): Promise<void> {
    const { lease, onError } = this.ports;
    try {
      await this.stop(false);
      this.#recorder?.release();
    } catch (error) {
      onError(error);
    }
    await this.#closeSession();
    lease.release();
    this.#settle();
  }

  async #closeSession(): Promise<void> {
    if (!this.#isSessionOpen) return;
    this.#isSessionOpen = false;
    await audio.setRecordingMode(false).catch(this.ports.onError);
  }
}
