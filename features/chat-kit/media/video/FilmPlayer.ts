/*
 * Owns one video player and carries a film from its input to playback. Connecting creates the
 * player and starts a load, which finds the source, opens it and plays once loading is done; the
 * player's events feed the state that views subscribe to. Whenever playing begins, the playback
 * claim is taken, or the player is paused if a call forbids it. Disconnecting must follow in the
 * end, since it releases both claim and player.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { claimNativeImPlayback, releaseNativeImPlayback } from '@/im/rtc/mediaLease';
import { isNativeImPlaybackAvailable } from '@/im/rtc/playbackGuard';
import { appState } from '@/platform/app-state/appState';
import type { OwnedVideoPlayer, VideoStatus } from '@/platform/video/types';
import { createVideoPlayer, openVideo, unloadVideo } from '@/platform/video/video';
import { runRecoverableAction } from '@/ui/errors/recoverableActions';

export interface VideoSources {
  /** A copy for the screen. */
  readonly preview?: string;
  readonly original?: string;
}

export interface FilmInput {
  readonly uri: string;
  readonly localUri?: string;
  /** Where the film lies. With it `uri` is only a name. */
  readonly resolveSources?: () => Promise<VideoSources>;
  readonly isCurrent: () => boolean;
}

interface FilmPlayerState {
  readonly player: OwnedVideoPlayer | null;
  /** "idle" without a film. */
  readonly status: VideoStatus;
  readonly hasFailed: boolean;
}

/** Plays one film for as long as it is connected, and gives way to calls and other players. */
export class FilmPlayer extends StateHolder<FilmPlayerState> {
  private input: FilmInput | null = null;
  /** The load that still counts. */
  private latestLoad: object | null = null;
  /**
   * These start as empty functions so that they can be called before anything was subscribed.
   */
  private unfollow = () => {};
  private leaveApp = () => {};

  constructor() {
    super({ player: null, status: 'idle', hasFailed: false });
  }

  /** Another film is loaded at once; a new function for the same one disturbs nothing. */
  connect(input: FilmInput): void {
    // The new input is stored even when the film is the same, so a later retry uses the newest
    // resolveSources. That function is left out of the comparison, since a caller may pass a fresh
    // one on every render.
    const before = this.input;
    this.input = input;
    if (!this.getState().player) {
      this.change({ player: createVideoPlayer() });
      this.leaveApp = appState.subscribe((status) => status !== 'active' && this.pause());
    }
    const isSame =
      before?.uri === input.uri &&
      before.localUri === input.localUri &&
      before.isCurrent === input.isCurrent;
    if (!isSame) void this.load();
  }

  /**
   * The current load is voided and the listeners are removed first, and views lose the player
   * before it is released, so none of them is left drawing a released one. A later connect finds
   * no former input and starts over with a new player.
   */
  disconnect(): void {
    const { player } = this.getState();
    this.input = null;
    this.latestLoad = null;
    this.leaveApp();
    this.unfollow();
    this.change({ player: null, status: 'idle' });
    if (!player) return;
    releaseNativeImPlayback(player);
    player.release();
  }

  /** From the start, also after a failure. */
  readonly load = async (): Promise<void> => {
    const { input } = this;
    const { player } = this.getState();
    if (!input || !player) return;
    // An empty object serves as a token, compared by identity. If a second load starts while the
    // first still waits for its source, the first finds another token, stops and reports no
    // failure.
    const load = {};
    this.latestLoad = load;
    const isWanted = () => this.latestLoad === load && input.isCurrent();
    this.change({ hasFailed: false });
    try {
      const source = await findPreview(input);
      if (!isWanted()) return;
      if (!source) throw new Error('MEDIA_PREVIEW_UNAVAILABLE');
      // The listeners of the former source go before the next one is opened, or its late events
      // would change the state of the new film.
      this.unfollow();
      this.unfollow = openVideo(player, source, {
        onLoad: () => isWanted() && player.play(),
        onError: (error) => {
          captureError(error, { operation: 'native_im_video_playback' });
          this.markFailed();
        },
        // This event also covers a start from the player's own controls, which does not pass
        // through load.
        onPlayingChange: (isPlaying) => isPlaying && this.claim(player),
        onRateChange: () => {},
        onEnd: () => {},
        onStatusChange: (status) => this.change({ status }),
      });
    } catch (error) {
      if (!isWanted()) return;
      captureError(error, { operation: 'native_im_video_preview' });
      this.markFailed();
    }
  };

  /** Makes room for a download of the same film. */
  async unload(): Promise<void> {
    const { player } = this.getState();
    if (!player) return;
    // Voiding the load comes first, so a source that is still being looked up cannot be opened
    // during the download. The listeners stay, and the status can still turn to "idle".
    this.latestLoad = null;
    this.pause();
    await unloadVideo(player);
  }

  readonly markFailed = () => this.change({ hasFailed: true });

  private claim(player: OwnedVideoPlayer): void {
    if (isNativeImPlaybackAvailable()) claimNativeImPlayback(player, this.pause);
    else this.pause();
  }

  /**
   * As a fixed property it can be handed over as a callback. It looks up the player when called,
   * so after a disconnect it finds null and does nothing.
   */
  private readonly pause = () => {
    const { player } = this.getState();
    void runRecoverableAction('APP-MEDIA-001', () => player?.pause(), this.markFailed);
  };
}

/**
 * With resolveSources the uri is not playable, so a missing preview falls back to the local copy
 * alone. If that is missing too, the result is undefined and load reports a failure.
 */
async function findPreview({ uri, localUri, resolveSources }: FilmInput) {
  if (!resolveSources) return localUri ?? uri;
  return (await resolveSources()).preview ?? localUri;
}
