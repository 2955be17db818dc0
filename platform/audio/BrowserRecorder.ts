/*
 * Records the microphone into one blob and gives its address. `prepare` must have resolved before
 * `record`, or there is no recorder to start. Of the two ways to end, by `stop` or by the time
 * limit, just the limit calls `onEnd`.
 */
import { clock } from '@/platform/clock/clock';
import type { AudioRecorder, RecordingEnd } from './types';

/** The file stands behind a "blob:" address once the recording has ended. */
export class BrowserRecorder implements AudioRecorder {
  uri: string | null = null;
  private recorder: MediaRecorder | null = null;
  private startedAt = 0;
  private limit: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly onEnd: (end: RecordingEnd) => void) {}

  get elapsed(): number {
    // Stays 0 until `record` has noted the start.
    return this.startedAt && clock.monotonicNow() - this.startedAt;
  }

  async prepare(): Promise<void> {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    this.recorder = new MediaRecorder(stream, { audioBitsPerSecond: 64_000 });
  }

  record(maxSeconds: number): void {
    this.recorder?.start();
    this.startedAt = clock.monotonicNow();
    this.limit = setTimeout(async () => {
      await this.stop();
      this.onEnd({ kind: 'finished', uri: this.uri });
    }, maxSeconds * 1000);
  }

  async stop(): Promise<void> {
    clearTimeout(this.limit);
    const { recorder } = this;
    if (recorder?.state === 'recording') {
      const data = new Promise<Blob>((resolve) => {
        // Set before `stop`, which makes the recorder hand over its data. Started without a time
        // slice, it gives the whole recording in one piece.
        recorder.ondataavailable = (event) => resolve(event.data);
      });
      recorder.stop();
      this.uri = URL.createObjectURL(await data);
    }
    this.release();
  }

  release(): void {
    clearTimeout(this.limit);
    // Without this the browser would keep the microphone open.
    for (const track of this.recorder?.stream.getTracks() ?? []) track.stop();
  }
}
