/*
 * Records through Expo's audio recorder and reports an end that nobody asked for. `stop` and
 * `release` set `isStopped` before they touch the library, so an update about the end that they
 * cause doesn't reach `onEnd`.
 */
import { AudioModule, RecordingPresets, type RecordingStatus } from 'expo-audio';
import type { AudioRecorder, RecordingEnd } from './types';

/**
 * The lines after the spread override the preset, so they must stay below it.
 */
const VOICE = {
  ...RecordingPresets.HIGH_QUALITY,
  numberOfChannels: 1,
  sampleRate: 24_000,
  bitRate: 64_000,
};

export class PhoneRecorder implements AudioRecorder {
  private readonly library = new AudioModule.AudioRecorder(VOICE);
  private isStopped = false;

  constructor(onEnd: (end: RecordingEnd) => void) {
    this.library.addListener('recordingStatusUpdate', (status: RecordingStatus) => {
      const { isFinished, hasError, error, url } = status;
      if (this.isStopped || !(isFinished || hasError)) return;
      // An update with both flags counts as failed.
      onEnd(hasError ? { kind: 'failed', message: error } : { kind: 'finished', uri: url });
    });
  }

  get elapsed(): number {
    // The library counts in seconds: 1.5 gives 1500.
    return this.library.currentTime * 1000;
  }

  get uri(): string | null {
    return this.library.uri || null;
  }

  prepare(): Promise<void> {
    return this.library.prepareToRecordAsync(VOICE);
  }

  record(maxSeconds: number): void {
    this.library.record({ forDuration: maxSeconds });
  }

  async stop(): Promise<void> {
    this.isStopped = true;
    await this.library.stop();
  }

  release(): void {
    this.isStopped = true;
    this.library.release();
  }
}
