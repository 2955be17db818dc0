/*
 * Plays through Expo's audio player and passes its updates on as the player's status. `isWanted`
 * holds what the owner asked for last, and `follow` compares each update with it. Once
 * `isReleased` is set, calls and late updates change nothing.
 */
import { type AudioStatus, createAudioPlayer } from 'expo-audio';
import { createStatusHolder } from './createStatusHolder';
import type { AudioPlayer } from './types';

export class PhonePlayer implements AudioPlayer {
  private readonly status = createStatusHolder();
  private readonly library = createAudioPlayer(null, {
    updateInterval: 250,
    keepAudioSessionActive: true,
  });
  private isWanted = false;
  private isReleased = false;

  readonly getStatus = this.status.get;
  readonly subscribe = this.status.subscribe;

  constructor() {
    this.library.addListener('playbackStatusUpdate', (status) => this.follow(status));
  }

  load(uri: string): void {
    if (this.isReleased) return;
    this.isWanted = false;
    this.library.pause();
    this.library.replace({ uri });
    // Clears the end, the failure and the time that belong to the recording before.
    this.status.reset();
  }

  play(): void {
    if (this.isReleased) return;
    this.isWanted = true;
    this.library.play();
  }

  pause(): void {
    if (this.isReleased) return;
    this.isWanted = false;
    this.library.pause();
  }

  async seekTo(seconds: number): Promise<void> {
    if (this.isReleased) return;
    await this.library.seekTo(seconds);
    this.status.set({ isAtEnd: false, currentTime: seconds });
  }

  release(): void {
    if (this.isReleased) return;
    // Has to come before the flag is set, since `pause` does nothing on a released player.
    this.pause();
    this.isReleased = true;
    this.library.remove();
    this.library.release();
  }

  private follow({ playing, didJustFinish, currentTime, error }: AudioStatus): void {
    if (this.isReleased) return;
    if (didJustFinish) {
      // Or the next seek would start it again.
      this.pause();
      this.status.set({ isAtEnd: true });
    } else if (playing && !this.isWanted) {
      // The phone plays on by itself what it has paused while the app was away.
      this.library.pause();
    }
    // At the end of a recording `pause` has just cleared `isWanted`, so this gives false even if
    // the update still says `playing`.
    this.status.set({ isPlaying: playing && this.isWanted, currentTime });
    if (error) this.status.set({ hasFailed: true });
  }
}
