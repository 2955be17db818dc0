import { isServiceRefusal } from '@/api/wallet-core/errors';
import { claimNativeImPlayback, releaseNativeImPlayback } from '@/im/rtc/mediaLease';
import { isNativeImPlaybackAvailable } from '@/im/rtc/playbackGuard';
import type { VideoPlayer } from '@/platform/video/types';
import { matchesTicketVideoDuration } from './parseTicketVideo';
import { prepareTicketVideoProgress } from './prepareTicketVideoProgress';
import {
  startTicketVideo,
  submitTicketVideoProgress,
  type TicketVideoScope,
} from './ticketVideoClient';
import type {
  TicketVideo,
  TicketVideoProgress,
  TicketVideoProgressIntent,
  TicketVideoSample,
} from './videoRecords';

export const WRONG_DURATION = 'Ticket video duration does not match its configured version';
const LAST_SECOND_MS = 1000;

export type TicketVideoPhase =
  | 'ready'
  /** A watch is being opened. */
  | 'preparing'
  | 'playing'
  | 'paused'
  /** The end was reached, but not confirmed yet. */
  | 'saving'
  | 'completed'
  | 'error';

export interface TicketVideoPlaybackState {
  readonly phase: TicketVideoPhase;
  readonly confirmedMs: number;
  readonly resyncRequired: boolean;
  readonly error?: Error;
}

export interface TicketVideoPlaybackOptions {
  video: TicketVideo;
  player: VideoPlayer;
  scope: TicketVideoScope;
  onChange: (state: TicketVideoPlaybackState) => void;
}

/**
 * Plays a video and reports how far it was watched. Reports never overlap: while one is on its way,
 * the next waits in `queued`, and a later one takes its place.
 */
export class TicketVideoPlayback {
  state: TicketVideoPlaybackState = { phase: 'ready', confirmedMs: 0, resyncRequired: false };
  private disposed = false;
  private busy = false;
  /** Cleared by whatever is to stop a start that is still under way. */
  private desiredPlaying = false;
  private progress: TicketVideoProgress | null = null;
  private watchToken = '';
  /** The report on its way, or the one that failed and is sent again by the next start. */
  private pending: { previous: TicketVideoProgress; intent: TicketVideoProgressIntent } | null =
    null;
  private queued: TicketVideoSample | null = null;

  constructor(private readonly options: TicketVideoPlaybackOptions) {}

  /** The player has a reason to play. */
  get isWatching(): boolean {
    return this.desiredPlaying && this.state.phase === 'playing';
  }

  async start(): Promise<void> {
    if (this.disposed || this.busy || this.state.phase === 'completed') return;
    if (!isNativeImPlaybackAvailable()) return;
    // From now on, as a call may come before the watch is open.
    claimNativeImPlayback(this, () => this.pause());
    this.desiredPlaying = true;
    this.options.player.pause();
    this.change({ phase: 'preparing', error: undefined, resyncRequired: false });
    await this.run(() => this.openWatch());
  }

  /** Reports where the player is. */
  async tick(): Promise<void> {
    if (this.state.phase === 'playing') await this.run(() => this.send(this.sample(true)));
  }

  pause(): void {
    if (this.disposed) return;
    const { phase } = this.state;
    this.stopPlaying();
    if (phase !== 'playing' && phase !== 'preparing') return;
    this.change({ phase: 'paused' });
    // A start that still waits for its watch has nothing to report.
    if (this.progress && (this.pending || !this.busy)) this.queued = this.sample(false);
    void this.run();
  }

  /** The player has reached the end of the video. */
  async end(): Promise<void> {
    if (this.disposed || this.state.phase !== 'playing') return;
    this.stopPlaying();
    this.change({ phase: 'saving' });
    this.queued = { positionMs: this.options.video.durationMs ?? 0, playing: false, ended: true };
    await this.run();
  }

  dispose(): void {
    this.disposed = true;
    this.stopPlaying();
    this.queued = null;
    this.pending = null;
    this.progress = null;
    this.watchToken = '';
  }

  /** One at a time: a task that finds another one running is dropped, its queued sample is not. */
  private async run(task?: () => Promise<void>): Promise<void> {
    if (this.disposed || this.busy) return;
    this.busy = true;
    try {
      this.options.scope.requireCurrent();
      await task?.();
      while (this.queued) {
        const sample = this.queued;
        this.queued = null;
        await this.send(sample);
      }
    } catch (error) {
      this.fail(error);
    }
    this.busy = false;
  }

  private async openWatch(): Promise<void> {
    const { video, player, scope } = this.options;
    if (!matchesTicketVideoDuration(video, player.duration)) throw new Error(WRONG_DURATION);
    player.playbackRate = 1;
    await this.repeatFailedReport();
    if (!this.desiredPlaying) return;
    const watch = await startTicketVideo(scope, video);
    if (this.disposed) return;
    this.watchToken = watch.watchToken ?? '';
    this.accept(watch);
    if (!this.desiredPlaying) return;
    const { resumePositionMs, durationMs } = watch;
    player.currentTime = resumePositionMs / 1000;
    await this.send({ positionMs: resumePositionMs, playing: true, ended: false });
    if (!this.desiredPlaying) return;
    scope.requireCurrent();
    if (resumePositionMs === durationMs) {
      // All of it was watched, but its end never confirmed: it has to come once more.
      player.currentTime = Math.max(0, durationMs - LAST_SECOND_MS) / 1000;
    }
    this.change({ phase: 'playing' });
    player.play();
  }

  /** A report that the service won't take belongs to a watch that is over: a new one may begin. */
  private async repeatFailedReport(): Promise<void> {
    try {
      await this.sendPending();
    } catch (error) {
      if (!isServiceRefusal(error) && !isInvalidAnswer(error)) throw error;
      this.pending = null;
      this.progress = null;
    }
  }

  private async send(sample: TicketVideoSample): Promise<void> {
    const { progress: previous, watchToken } = this;
    if (!previous) return;
    const { video } = this.options;
    const intent = prepareTicketVideoProgress(video, previous, watchToken, sample);
    this.pending = { previous, intent };
    await this.sendPending();
  }

  private async sendPending(): Promise<void> {
    if (!this.pending) return;
    const { video, scope } = this.options;
    const { previous, intent } = this.pending;
    const progress = await submitTicketVideoProgress(scope, video, previous, intent);
    if (this.disposed) return;
    this.pending = null;
    this.accept(progress);
  }

  private accept(progress: TicketVideoProgress): void {
    const { coveredMs, resumePositionMs, resyncRequired, dailyCompleted } = progress;
    this.progress = progress;
    this.change({ confirmedMs: coveredMs, resyncRequired });
    if (!dailyCompleted && !resyncRequired) return;
    this.stopPlaying();
    this.queued = null;
    if (resyncRequired) this.options.player.currentTime = resumePositionMs / 1000;
    this.change({ phase: dailyCompleted ? 'completed' : 'paused' });
  }

  private fail(cause: unknown): void {
    if (this.disposed) return;
    this.stopPlaying();
    this.queued = null;
    const error =
      cause instanceof Error ? cause : new Error('Ticket video playback failed', { cause });
    this.change({ phase: 'error', error });
  }

  private stopPlaying(): void {
    this.desiredPlaying = false;
    releaseNativeImPlayback(this);
    this.options.player.pause();
  }

  /** A film may be a little longer than announced. */
  private sample(playing: boolean): TicketVideoSample {
    const { player, video } = this.options;
    const positionMs = Math.min(Math.round(player.currentTime * 1000), video.durationMs ?? 0);
    return { positionMs, playing, ended: false };
  }

  private change(changes: Partial<TicketVideoPlaybackState>): void {
    if (this.disposed) return;
    this.state = { ...this.state, ...changes };
    this.options.onChange(this.state);
  }
}

function isInvalidAnswer(error: unknown): boolean {
  return error instanceof Error && error.message.startsWith('Invalid Ticket');
}
