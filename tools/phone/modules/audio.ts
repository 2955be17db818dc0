/*
 * Plays and records without sound: both classes keep only their state, move it on with the run's
 * timers and tell the app of changes by events. A player steps through a fixed duration, while a
 * recorder writes a small file when it stops. Both take their ids from one counter, so no two
 * objects of a run share one.
 */
import type { Service } from '../NativeSide';
import { StoredFiles } from '../StoredFiles';

type Source = { uri?: string } | null;

const SAMPLE_MS = 250;
/** Whatever is played lasts as long. */
const DURATION = 2;

/** What the app records and plays; the microphone hears nothing. */
export const audio: Service = ({ device, timers, emitFrom }) => {
  const stored = StoredFiles.of(device);
  let count = 0;
  const nextId = () => {
    count += 1;
    return `audio-${count}`;
  };

  class AudioPlayer {
    readonly id = nextId();
    playing = false;
    currentTime = 0;
    readonly duration = DURATION;
    private timer = 0;

    constructor(private source: Source) {}

    replace(source: Source): void {
      this.source = source;
      this.currentTime = 0;
      this.tell();
    }
    play(): void {
      // At the end nothing plays until seekTo or replace has moved the position back.
      if (!this.source?.uri || this.playing || this.currentTime >= DURATION) return;
      this.playing = true;
      // Repeats until stop: eight steps of 0.25 seconds reach the duration of 2.
      this.timer = timers.start(() => this.move(), SAMPLE_MS, true);
      this.tell();
    }
    pause(): void {
      this.stop();
      this.tell();
    }
    seekTo(seconds: number): void {
      this.currentTime = seconds;
      this.tell();
    }
    remove(): void {
      this.stop();
    }

    private move(): void {
      this.currentTime += SAMPLE_MS / 1000;
      const didJustFinish = this.currentTime >= DURATION;
      // Stops before telling, so the last status has playing false along with didJustFinish true.
      if (didJustFinish) this.stop();
      this.tell(didJustFinish);
    }
    private stop(): void {
      timers.stop(this.timer);
      this.playing = false;
    }
    private tell(didJustFinish = false): void {
      const { id, playing, currentTime, duration } = this;
      const status = { id, playing, currentTime, duration, didJustFinish, error: null };
      emitFrom(this, 'playbackStatusUpdate', status);
    }
  }

  class AudioRecorder {
    readonly id = nextId();
    uri = '';
    /**
     * Null while nothing is recorded; isRecording and currentTime both derive from it.
     */
    private startedAt: number | null = null;
    private timer = 0;

    get isRecording(): boolean {
      return this.startedAt !== null;
    }
    get currentTime(): number {
      // The clock counts milliseconds and the app expects seconds: 1500 later, this is 1.5.
      return this.startedAt === null ? 0 : (device.now() - this.startedAt) / 1000;
    }
    prepareToRecordAsync(): void {
      if (!device.permissions.read('microphone').granted) throw new Error('No microphone');
      // Has to come before record, as stop writes to this path. A recorder that is used again
      // overwrites its earlier file.
      this.uri = `file:///data/cache/Audio/recording-${this.id}.m4a`;
    }
    record({ forDuration }: { forDuration: number }): void {
      this.startedAt = device.now();
      // The recording ends by itself: a forDuration of 60 stops it after 60000 ms, unless the app
      // does so earlier.
      this.timer = timers.start(() => this.stop(), forDuration * 1000);
    }
    stop(): void {
      timers.stop(this.timer);
      // Has to precede the reset of startedAt, on which isRecording rests, and the event, so that
      // the file exists when the app hears of it. A second stop writes nothing but still sends the
      // event.
      if (this.isRecording) stored.write(this.uri, Buffer.from('a recording'));
      this.startedAt = null;
      const status = { id: this.id, isFinished: true, hasError: false, error: null, url: this.uri };
      emitFrom(this, 'recordingStatusUpdate', status);
    }
  }

  return {
    expo: { ExpoAudio: { AudioPlayer, AudioRecorder, setAudioModeAsync: () => undefined } },
  };
};
