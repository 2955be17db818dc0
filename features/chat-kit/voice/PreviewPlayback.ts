/*
 * Wraps one audio player for a local file and mirrors its status into observable state. `open` has
 * to come first: until it has created and loaded the player, `toggle` and `pause` return at once,
 * and the function it gives back tears everything down again. Status flows from the player's
 * subscription into the state, while commands flow the other way through `#guarded`, which turns
 * an error into `hasFailed`. Starting needs the check handed to `allow`, the shared playback guard
 * and an active app.
 */
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { claimNativeImPlayback, releaseNativeImPlayback } from '@/im/rtc/mediaLease';
import { captureNativeImPlaybackScope, isNativeImPlaybackAvailable } from '@/im/rtc/playbackGuard';
import { appState } from '@/platform/app-state/appState';
import { audio } from '@/platform/audio/audio';
import type { AudioPlayer } from '@/platform/audio/types';
import { runRecoverableAction } from '@/ui/errors/recoverableActions';

interface PreviewPlaybackState {
  readonly isPlaying: boolean;
  /** In seconds. */
  readonly currentTime: number;
  readonly hasFailed: boolean;
}

/** Plays a recording that hasn't been sent yet. */
export class PreviewPlayback extends StateHolder<PreviewPlaybackState> {
  #player: AudioPlayer | null = null;
  /**
   * Refuses until `allow` hands in a real check, so an early tap starts nothing.
   */
  #isAllowed = () => false;

  constructor(private readonly uri: string) {
    super({ isPlaying: false, currentTime: 0, hasFailed: false });
  }

  /** Loads the file; gives what ends it all. */
  readonly open = (): (() => void) => {
    const player = audio.createPlayer();
    this.#player = player;
    const unfollow = player.subscribe(() => {
      const { isPlaying, currentTime, hasFailed } = player.getStatus();
      this.change({ isPlaying, currentTime });
      // Copied only when true, so a later status without a failure doesn't wipe one that
      // `#guarded` has set.
      if (hasFailed) this.change({ hasFailed });
    });
    const leaveApp = appState.subscribe((status) => {
      if (status !== 'active') this.pause();
    });
    player.load(this.uri);
    return () => {
      // Cleared first, so `toggle` and `pause` find no player while it is being released.
      this.#player = null;
      leaveApp();
      unfollow();
      releaseNativeImPlayback(player);
      player.release();
      this.change({ isPlaying: false });
    };
  };

  allow(isAllowed: () => boolean): void {
    this.#isAllowed = isAllowed;
    if (!isAllowed()) this.pause();
  }

  readonly toggle = (): void => {
    const player = this.#player;
    if (!player || !this.#mayPlay()) return;
    if (this.getState().isPlaying) {
      this.pause();
      return;
    }
    const isAvailable = captureNativeImPlaybackScope();
    void this.#guarded(async () => {
      if (player.getStatus().isAtEnd) await player.seekTo(0);
      // The seek takes time, in which focus, permission or the app's status may have changed; what
      // held at the tap is checked again.
      if (!this.#mayPlay() || !isAvailable()) return;
      claimNativeImPlayback(player, this.pause);
      player.play();
    });
  };

  readonly pause = (): void => {
    const player = this.#player;
    if (!player) return;
    void this.#guarded(() => player.pause());
    releaseNativeImPlayback(player);
  };

  #mayPlay(): boolean {
    return isNativeImPlaybackAvailable() && this.#isAllowed() && appState.current() === 'active';
  }

  #guarded(action: () => void | Promise<void>): Promise<void> {
    return runRecoverableAction('APP-VOICE-001', action, () => this.change({ hasFailed: true }));
  }
}
