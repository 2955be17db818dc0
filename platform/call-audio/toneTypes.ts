/** A sound that repeats until it is paused. */
export interface ToneLoop {
  play(): void;
  pause(): void;
  /** Frees the sound, `release` the object behind it. */
  remove(): void;
  release(): void;
}

/** Sounds while no call's media have the phone's audio. */
export interface CallTones {
  /** Gives the address of a file that is part of the app. */
  load(asset: number): Promise<string>;
  createLoop(uri: string): ToneLoop;
  /**
   * Sound comes out loud; that of a ringing call only where the phone isn't set to silent. On phones
   * it ends the router's call audio.
   */
  setMode(mode: 'ringing' | 'idle'): Promise<void>;
}
