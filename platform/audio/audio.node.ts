/*
 * Replaces the phone's audio with soundless players and recorders that remember what was asked of
 * them. Code under test gets them from `audio`, and the test finds the same objects in
 * `testPlayers` and `testRecorders`. There it reads their state and plays the phone's part through
 * `tell` and `end`.
 */
import { createStatusHolder } from './createStatusHolder';
import type { Audio, AudioPlayer, AudioPlayerStatus, AudioRecorder, RecordingEnd } from './types';

/** A player that a test moves by hand. */
export class TestPlayer implements AudioPlayer {
  private readonly status = createStatusHolder();
  readonly getStatus = this.status.get;
  readonly subscribe = this.status.subscribe;
  uri = '';
  isReleased = false;

  load(uri: string): void {
    this.uri = uri;
    this.status.reset();
  }

  play(): void {
    this.status.set({ isPlaying: true });
  }

  pause(): void {
    this.status.set({ isPlaying: false });
  }

  async seekTo(seconds: number): Promise<void> {
    this.status.set({ isAtEnd: false, currentTime: seconds });
  }

  release(): void {
    this.isReleased = true;
  }

  /** What the phone tells of the player. */
  tell(changes: Partial<AudioPlayerStatus>): void {
    // Takes the same path as `play` and `pause`, so listeners hear of it unless nothing has
    // changed.
    this.status.set(changes);
  }
}

export class TestRecorder implements AudioRecorder {
  elapsed = 0;
  uri: string | null = null;
  state: 'new' | 'prepared' | 'recording' | 'stopped' = 'new';
  isReleased = false;

  /**
   * Public, so that a test can end the recording as the phone would; `stop` doesn't call it.
   */
  constructor(readonly end: (end: RecordingEnd) => void) {}

  async prepare(): Promise<void> {
    this.state = 'prepared';
    // Counts the recorders made so far, this one included: the first, prepared before a second is
    // made, gets `recording-1`.
    this.uri = `file:///recording-${testRecorders.length}.m4a`;
  }

  /**
   * Ignores the time limit, so no recording ends by itself here.
   */
  record(): void {
    this.state = 'recording';
  }

  async stop(): Promise<void> {
    this.state = 'stopped';
  }

  release(): void {
    this.isReleased = true;
  }
}

/** In the order of their making. */
export const testPlayers: TestPlayer[] = [];
export const testRecorders: TestRecorder[] = [];
/** Whether the audio session is for recording. */
export const audioSession = { isRecording: false };

export const audio: Audio = {
  createPlayer: () => {
    const player = new TestPlayer();
    testPlayers.push(player);
    return player;
  },
  createRecorder: (onEnd) => {
    const recorder = new TestRecorder(onEnd);
    testRecorders.push(recorder);
    return recorder;
  },
  setRecordingMode: async (isRecording) => {
    audioSession.isRecording = isRecording;
  },
};
