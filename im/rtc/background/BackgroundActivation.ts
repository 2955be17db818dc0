/*
 * Holds one native background session for as long as its call or room is current, and passes on
 * what the native side reports. An update prepares a heartbeat, hands it over with the current
 * options and tells the owner whether the native side is serving. Events, a change of sign-in and
 * the return to the front come in through subscriptions made in the constructor. Each wait is
 * followed by a check, since the session may have ended or a newer update begun meanwhile. Once
 * closed, an activation is never revived; a new one has to be made.
 */
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionOwner,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import { LatestWork } from '@/platform/queue/LatestWork';
import { onRtcBackgroundEvent } from '@/platform/rtc-background/rtcBackground';
import type {
  RtcBackgroundEvent,
  RtcBackgroundHeartbeat,
  RtcBackgroundSession,
} from '@/platform/rtc-background/types';
import { type HeartbeatRequest, prepareImRtcBackgroundHeartbeat } from './backgroundHeartbeat';
import {
  endRtcBackgroundSession,
  takePendingRtcPipDismissed,
  updateRtcBackgroundSession,
} from './rtcBackground';

export interface BackgroundSessionOptions
  extends Omit<RtcBackgroundSession, 'sessionId' | 'active' | 'heartbeat'> {
  /** Null for no session. */
  readonly sessionId: string | null;
  /**
   * While this is false, updates are not sent and native events are dropped.
   */
  readonly enabled: boolean;
  /** Whether whoever owns the call or room still does. */
  readonly isCurrent: () => boolean;
  /** What the native side tells the service by itself; without it, nothing. */
  readonly heartbeat: HeartbeatRequest | null;
  /** The call or room is lost, or the right to it. */
  readonly onInvalid: () => void;
  /** The user closed the small window. */
  readonly onDismissed: () => void;
  /**
   * Hears of trouble that leaves the session open: an update that failed for another reason, a
   * missing small window or a service error.
   */
  readonly onFailure?: (error: unknown) => void;
}

/**
 * An update that fails with one of these closes the session; any other failure leaves it open.
 */
const LOST_CODES = [40001, 50000, 50001, 401];
/** The service no longer takes the token. */
const REFUSED_CODES = [401, 50000];

/** Keeps one native background session in step with its call or room. */
export class BackgroundActivation {
  private isAlive = true;
  private readonly updates = new LatestWork();
  /**
   * True from a refused token until an update succeeds or fails, so that one renewal runs at a
   * time.
   */
  private isRenewing = false;
  /** A new token was tried since the last heartbeat that went well. */
  private isReauthorized = false;
  /**
   * The last heartbeat the native side took. A refusal is about the token in this one.
   */
  private accepted: RtcBackgroundHeartbeat | null = null;
  /**
   * The refused token, which makes the next heartbeat fetch a new one. It outlives a failed
   * update, so the next attempt asks for a new token again.
   */
  private staleToken: string | undefined;
  /** A renewed token changes nothing. */
  private readonly home = getWalletCoreSessionOwner();
  private readonly endings: readonly (() => void)[];

  constructor(
    private readonly sessionId: string,
    private readonly options: () => BackgroundSessionOptions,
    /** Hears whether the native side keeps the call or room alive. */
    private readonly tellServing: (isServing: boolean) => void,
  ) {
    // Subscribed before the first update, so that no event it causes is missed.
    this.endings = [
      onRtcBackgroundEvent((event) => this.follow(event)),
      subscribeWalletCoreSessionScope(() => {
        if (!this.isCurrent()) this.close();
      }),
      appState.subscribe((status) => {
        if (status === 'active' && this.isCurrent()) this.resume();
      }),
    ];
    this.resume();
  }

  /**
   * Ends without telling the owner. After a close from within, only the subscriptions are left to
   * remove.
   */
  end(): void {
    for (const end of this.endings) end();
    if (this.isAlive) this.close();
  }

  /** Tells the native side how things are, with a fresh heartbeat. */
  async apply(): Promise<void> {
    if (!this.isCurrent()) return;
    const isNewest = this.updates.begin(() => this.isCurrent());
    try {
      const request = this.options().heartbeat;
      const heartbeat =
        request && (await prepareImRtcBackgroundHeartbeat(request, this.staleToken));
      if (!isNewest()) return;
      const { foregroundService } = await updateRtcBackgroundSession(this.describe(heartbeat));
      // The native side may have taken the update after the session was ended, so it is told to
      // end once more; otherwise it would keep running.
      if (!this.isCurrent()) return this.stop();
      // A newer update is under way and will report for itself.
      if (!isNewest()) return;
      this.accepted = heartbeat;
      this.staleToken = undefined;
      this.isRenewing = false;
      // Without a heartbeat the call or room isn't kept alive, even if the foreground service
      // runs.
      this.tellServing(foregroundService && heartbeat !== null);
    } catch (error) {
      if (isNewest()) this.fail(error);
    }
  }

  /**
   * Reads the options afresh, so the answer can change across any wait.
   */
  private isCurrent(): boolean {
    const { enabled, sessionId, isCurrent } = this.options();
    return (
      this.isAlive &&
      enabled &&
      sessionId === this.sessionId &&
      getWalletCoreSessionOwner() === this.home &&
      isCurrent()
    );
  }

  /**
   * Called after the heartbeat is ready, so options that changed during that wait are included.
   */
  private describe(heartbeat: RtcBackgroundHeartbeat | null): RtcBackgroundSession {
    const { kind, videoEnabled, microphoneEnabled, pictureInPictureEnabled, title } =
      this.options();
    return {
      sessionId: this.sessionId,
      kind,
      active: true,
      videoEnabled,
      microphoneEnabled,
      pictureInPictureEnabled,
      title,
      ...(heartbeat && { heartbeat }),
    };
  }

  private fail(error: unknown): void {
    this.isRenewing = false;
    this.tellServing(false);
    this.report(error, 'native_rtc_background_update');
    const { onInvalid, onFailure } = this.options();
    // A missing code becomes NaN, which is in no list, and a code sent as text such as "40001"
    // still matches.
    const code = Number((error as { code?: unknown } | null)?.code);
    if (LOST_CODES.includes(code)) this.finish(onInvalid);
    else onFailure?.(error);
  }

  /**
   * The two run side by side; if a dismissal closes the session first, the update notices after
   * its wait.
   */
  private resume(): void {
    void this.recoverDismissal();
    void this.apply();
  }

  /** The small window may have been closed while the app slept. */
  private async recoverDismissal(): Promise<void> {
    try {
      const dismissed = await takePendingRtcPipDismissed();
      if (dismissed === this.sessionId && this.isCurrent()) this.finish(this.options().onDismissed);
    } catch (error) {
      this.report(error, 'native_rtc_pip_dismiss_recovery');
    }
  }

  private follow(event: RtcBackgroundEvent): void {
    if (event.sessionId !== this.sessionId || !this.isCurrent()) return;
    const { onInvalid, onDismissed, onFailure } = this.options();
    if (event.type === 'heartbeatHealthy') {
      this.isReauthorized = false;
      this.staleToken = undefined;
    } else if (event.type === 'heartbeatInvalid') {
      this.finish(onInvalid);
    } else if (event.type === 'pipDismissed') {
      this.finish(onDismissed);
    } else if (event.type === 'pipUnavailable') {
      onFailure?.(new Error(event.message || 'Picture-in-picture unavailable'));
    } else if (event.type === 'error') {
      // Said even when a new token will be tried; the update that succeeds then reports serving
      // again.
      this.tellServing(false);
      if (event.code !== undefined && REFUSED_CODES.includes(event.code)) {
        this.reauthorize(onInvalid);
        return;
      }
      const error = new Error(event.message || 'RTC background service unavailable');
      this.report(error, 'native_rtc_background_service');
      onFailure?.(error);
    }
  }

  /** Once for each healthy heartbeat. */
  private reauthorize(onInvalid: () => void): void {
    // The refresh takes the bare token, while the header holds it after "Bearer ".
    const refused = this.accepted?.headers.Authorization?.replace(/^Bearer /, '');
    // Gives up if a new token was already refused since the last healthy heartbeat, or if there is
    // no token to replace. Example: refused, renewed, refused ends the session; refused, renewed,
    // healthy, refused renews again.
    if (this.isReauthorized || (!this.isRenewing && !refused)) {
      this.finish(onInvalid);
    } else if (!this.isRenewing) {
      this.isReauthorized = true;
      this.isRenewing = true;
      this.staleToken = refused;
      void this.apply();
    }
  }

  /**
   * Closes first, so an owner that calls end in its callback doesn't end the native session twice.
   */
  private finish(tellOwner: () => void): void {
    this.close();
    tellOwner();
  }

  private close(): void {
    // Set before stopping, so that updates and events still under way find the session closed.
    this.isAlive = false;
    void this.stop();
  }

  /**
   * Clears the tokens and tells the owner at once, before waiting for the native side. A failure
   * there is only reported, since nobody waits for the result.
   */
  private async stop(): Promise<void> {
    this.accepted = null;
    this.staleToken = undefined;
    this.tellServing(false);
    try {
      await endRtcBackgroundSession(this.sessionId);
    } catch (error) {
      this.report(error, 'native_rtc_background_end');
    }
  }

  private report(error: unknown, operation: string): void {
    captureError(error, { operation, kind: this.options().kind });
  }
}
