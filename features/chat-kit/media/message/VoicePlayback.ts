/*
 * Runs one voice message's player from the first press to its release. The first play finds the
 * source, has the resource fetch it and loads a player; later ones use that player again. A press,
 * another player's claim, an inactive resource or the app's status can all lead to the same pause.
 * `isPlaying` follows the player's own reports rather than the presses. An input must be connected
 * before a press has any effect, and disconnect gives the player back.
 */
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { claimNativeImPlayback, releaseNativeImPlayback } from '@/im/rtc/mediaLease';
import { captureNativeImPlaybackScope } from '@/im/rtc/playbackGuard';
import { appState } from '@/platform/app-state/appState';
import { audio } from '@/platform/audio/audio';
import type { AudioPlayer } from '@/platform/audio/types';
import { runRecoverableAction } from '@/ui/errors/recoverableActions';
import type { RecoverableFailure } from '@/ui/errors/recoverableError';
import type { NativeImMediaResource } from '../useNativeImMediaResource';

export interface VoiceInput {
  readonly resource: Pick<NativeImMediaResource, 'active' | 'isCurrent' | 'run'>;
  /** Where the recording lies. */
  readonly resolveSource: () => Promise<string | undefined>;
}

interface VoiceState {
  readonly isPlaying: boolean;
  /** After one, the message can't be played any more. */
  readonly failure: RecoverableFailure | null;
}

/** Plays one voice message; it is fetched when it is first played. */
export class VoicePlayback extends StateHolder<VoiceState> {
  private input: VoiceInput | null = null;
  /**
   * Kept through a pause, so the next press needs no second fetch.
   */
  private player: AudioPlayer | null = null;
  /**
   * Ends the app status subscription; does nothing until a player is loaded, so disconnect may
   * call it at any time.
   */
  private leaveApp = () => {};

  constructor() {
    super({ isPlaying: false, failure: null });
  }

  connect(input: VoiceInput): void {
    this.input = input;
    if (!input.resource.active) this.pause();
  }

  disconnect(): void {
    const { player } = this;
    // Cleared at once so that a fetch still under way finds mayPlay false and loads no player
    // after the end.
    this.input = null;
    this.player = null;
    this.leaveApp();
    if (!player) return;
    // The claim is given up before the player is released, so that nobody pauses a player that is
    // gone.
    releaseNativeImPlayback(player);
    player.release();
    this.change({ isPlaying: false });
  }

  readonly toggle = () => {
    if (this.getState().isPlaying) this.pause();
    else void this.play();
  };

  private async play(): Promise<void> {
    const { input } = this;
    if (!input || !this.mayPlay()) return;
    // Taken before any waiting, to tell after the seek whether playing is still allowed.
    const isPlayable = captureNativeImPlaybackScope();
    await this.guarded(async () => {
      const { player } = this;
      if (player) {
        if (player.getStatus().isAtEnd) await player.seekTo(0);
        // The seek took time: the app may have been left or the view disconnected since the press.
        if (this.mayPlay() && isPlayable()) this.start(player);
        return;
      }
      const source = await input.resolveSource();
      if (!source) return;
      await input.resource.run(async ({ uri }, isWanted) => {
        // Guarded on its own, so that a player that fails to load or start is noted as this
        // message's failure right here, inside the resource's run.
        await this.guarded(() => {
          // Both checks come before load, so no player is made for a recording that is no longer
          // wanted.
          if (isWanted() && this.mayPlay()) this.start(this.load(uri));
        });
      }, source);
    });
  }

  private load(uri: string): AudioPlayer {
    const player = audio.createPlayer();
    // Stored before it is used: should load throw, disconnect still finds the player and releases
    // it.
    this.player = player;
    player.subscribe(() => this.change({ isPlaying: player.getStatus().isPlaying }));
    this.leaveApp = appState.subscribe((status) => status !== 'active' && this.pause());
    // Comes after the subscriptions, so that no report of the player is missed.
    player.load(uri);
    return player;
  }

  /** Whoever else plays is paused. */
  private start(player: AudioPlayer): void {
    // Claimed before the sound begins, so two voices don't overlap. `pause` is handed over as the
    // way to stop this one later.
    claimNativeImPlayback(player, this.pause);
    player.play();
  }

  private readonly pause = () => {
    // The arrow returns what the player's pause gives, so a rejected promise reaches the guard
    // too. Without a player nothing happens.
    void this.guarded(() => this.player?.pause());
  };

  private mayPlay(): boolean {
    const resource = this.input?.resource;
    // Asked anew after each wait, since view, session and app can change in the meantime.
    return Boolean(resource?.active && resource.isCurrent()) && appState.current() === 'active';
  }

  private guarded(action: () => void | Promise<void>): Promise<void> {
    // A failure is kept in the state, where VoiceMedia shows its code and disables the button.
    return runRecoverableAction('APP-MEDIA-001', action, (failure) => this.change({ failure }));
  }
}
