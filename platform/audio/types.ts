export interface AudioPlayerStatus {
  readonly isPlaying: boolean;
  /** The recording ran to its end, and nobody has moved it since. */
  readonly isAtEnd: boolean;
  /** What was loaded can't be played. */
  readonly hasFailed: boolean;
  /** In seconds. */
  readonly currentTime: number;
}

/** Plays one recording at a time, until its owner releases it. After that it does nothing. */
export interface AudioPlayer {
  /** The same object until something changes, as `useSyncExternalStore` needs it. */
  getStatus(): AudioPlayerStatus;
  subscribe(listener: () => void): () => void;
  /** Takes a file of this device or an address of the web, and plays nothing yet. */
  load(uri: string): void;
  /** At the end of a recording it takes a `seekTo(0)` first. */
  play(): void;
  pause(): void;
  seekTo(seconds: number): Promise<void>;
  release(): void;
}

/** How a recording ended that nobody stopped. */
export type RecordingEnd =
  | { readonly kind: 'finished'; readonly uri: string | null }
  | { readonly kind: 'failed'; readonly message: string | null };

/** Makes one recording, as MPEG-4 audio. */
export interface AudioRecorder {
  /** In milliseconds, while it records. */
  readonly elapsed: number;
  /** The file; known once the recorder is prepared. */
  readonly uri: string | null;
  /** Opens the microphone. */
  prepare(): Promise<void>;
  /** Ends by itself after so many seconds. */
  record(maxSeconds: number): void;
  stop(): Promise<void>;
  release(): void;
}

export interface Audio {
  createPlayer(): AudioPlayer;
  createRecorder(onEnd: (end: RecordingEnd) => void): AudioRecorder;
  /** Whether the phone's one audio session is for recording; it plays in either case, muted phone or not. */
  setRecordingMode(isRecording: boolean): Promise<void>;
}
