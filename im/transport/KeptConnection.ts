/*
 * Drives one realtime connection through its timers, its grant and its socket. `open` connects
 * with the grant at hand, and `followSocket` turns each status into settling in, planning a retry
 * or failing for good. Renewals and retries both go through `renew`, so each socket after the
 * first is opened with a newly fetched grant. `end` is final, and late callbacks find out through
 * `isActive`.
 */
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { openRealtime } from '@/platform/realtime/realtime';
import type { RealtimeConnection, RealtimeStatus } from '@/platform/realtime/types';
import type { ImTransportEnvelope } from '../model/transportEnvelope';
import { imRequestRetryAfter } from '../requests/requestRecovery';
import type { ImTransportGrant } from '../requests/transportGrant';
import { RestartableTimer } from './RestartableTimer';
import { readRealtimeEnvelope } from './realtimeEnvelope';
import { fetchGrant, isRefusal, renewalDelay } from './realtimeGrant';
import { realtimeRetryDelay } from './realtimeRetry';

export type RealtimeClientStatus = RealtimeStatus | 'CONNECTING';

interface Owner {
  onMessage(envelope: ImTransportEnvelope): void;
  onStatus(status: RealtimeClientStatus): void;
  isCurrent(): boolean;
}

/**
 * Counted from `start` and across several attempts. Running out only rejects the promise of
 * `start`; the attempts go on.
 */
const FIRST_CONNECTION_MS = 30_000;
const ATTEMPT_MS = 8000;
const RETRY_BUDGET = {
  maxAttempts: Number.POSITIVE_INFINITY,
  maxElapsedMs: Number.POSITIVE_INFINITY,
  baseDelayMs: 1000,
  maxDelayMs: 30_000,
};

/**
 * Renews the lease of a connection and brings it back after each loss, until the server refuses the
 * login. There is one socket at most: a new one opens only after the last has been closed.
 *
 * What `onStatus` calls may end all this, so each report comes last, or `isActive` is asked again.
 */
export class KeptConnection {
  private socket: RealtimeConnection | null = null;
  private isConnected = false;
  private hasEnded = false;
  /**
   * Retries begun since the last connection or the last return to the front; the delay is worked
   * out from it.
   */
  private retryCount = 0;
  /** On the monotonic clock: the other one may be put right meanwhile. */
  private retryNotBefore = 0;
  /**
   * Set while a grant is being fetched, which keeps a second fetch from starting.
   */
  private refresh: AbortController | null = null;
  /**
   * Does nothing until `start` fills it. A promise settles once, so later calls have no effect.
   */
  private settleFirst = { resolve: () => {}, reject: (_: Error) => {} };
  private readonly firstConnectionTimer = new RestartableTimer();
  private readonly attemptTimer = new RestartableTimer();
  private readonly renewalTimer = new RestartableTimer();
  private readonly retryTimer = new RestartableTimer();

  constructor(
    private grant: ImTransportGrant,
    private readonly owner: Owner,
  ) {}

  /** Settles with the first connection. */
  start(): Promise<void> {
    const connected = new Promise<void>((resolve, reject) => {
      this.settleFirst = { resolve, reject };
    });
    this.firstConnectionTimer.start(FIRST_CONNECTION_MS, () =>
      this.settleFirst.reject(new Error('IM_TRANSPORT_CONNECT_TIMEOUT')),
    );
    this.open();
    return connected;
  }

  end(reason = new Error('IM_TRANSPORT_CONNECTION_CANCELLED')): void {
    // Comes first, so that whatever the steps below set off already finds this inactive.
    this.hasEnded = true;
    this.firstConnectionTimer.stop();
    this.retryTimer.stop();
    this.refresh?.abort();
    this.closeSocket();
    this.settleFirst.reject(reason);
  }

  followAppState(): void {
    if (!this.isActive()) return;
    if (!isInFront()) this.retryTimer.stop();
    else if (this.isConnected) this.planRenewal();
    else {
      // Back in front, the user shouldn't sit out a delay that has grown. `retryNotBefore` stays,
      // so a wait that was asked for still holds.
      this.retryCount = 0;
      this.retryTimer.stop();
      this.planRetry();
    }
  }

  private isActive(): boolean {
    return !this.hasEnded && this.owner.isCurrent();
  }

  private closeSocket(): void {
    this.isConnected = false;
    this.attemptTimer.stop();
    this.renewalTimer.stop();
    this.socket?.close();
    this.socket = null;
  }

  private open(): void {
    this.closeSocket();
    const { websocketUrl: url, userId, token } = this.grant;
    // An attempt without any status for 8 seconds is treated like a lost connection and leads to a
    // retry.
    this.attemptTimer.start(ATTEMPT_MS, () => {
      this.closeSocket();
      this.followSocket('DISCONNECTED');
    });
    this.socket = openRealtime(
      { url, userId, token },
      {
        status: (status) => this.followSocket(status),
        message: (message) => {
          const envelope = this.isActive() && readRealtimeEnvelope(message);
          if (envelope) this.owner.onMessage(envelope);
        },
      },
    );
    this.owner.onStatus('CONNECTING');
  }

  private followSocket(status: RealtimeStatus): void {
    if (!this.isActive()) return;
    this.attemptTimer.stop();
    this.owner.onStatus(status);
    if (!this.isActive()) return;
    if (status === 'CONNECTED') this.settleIn();
    else if (status === 'DISCONNECTED') {
      this.closeSocket();
      this.planRetry();
    } else this.fail(new Error('IM_TRANSPORT_CONNECT_REJECTED'), status);
  }

  private settleIn(): void {
    this.isConnected = true;
    this.retryCount = 0;
    this.retryNotBefore = 0;
    this.retryTimer.stop();
    this.firstConnectionTimer.stop();
    this.settleFirst.resolve();
    this.planRenewal();
  }

  /** Only another `connect` helps. */
  private fail(error: Error, status: RealtimeStatus = 'CONNECT_FAILED'): void {
    // Ends before it reports, so the owner hears the status when timers and socket are already
    // stopped.
    this.end(error);
    this.owner.onStatus(status);
  }

  /** In the background the lease may run out; the return to the front plans anew. */
  private planRenewal(): void {
    this.renewalTimer.start(renewalDelay(this.grant), () => {
      if (isInFront()) this.renew();
    });
  }

  private planRetry(waitMs = 0): void {
    const now = clock.monotonicNow();
    // The later limit wins: with 6000 already set, a call at 3000 without a wait leaves it at
    // 6000.
    this.retryNotBefore = Math.max(this.retryNotBefore, now + waitMs);
    // A retry already planned keeps its time. In the background none is planned; `followAppState`
    // does that on the return.
    if (this.retryTimer.isRunning || !isInFront()) return;
    // The time that has passed doesn't count: nothing limits it.
    const delay = realtimeRetryDelay(this.retryCount, 0, Math.random, RETRY_BUDGET);
    if (delay === null) return;
    // With a delay of 1000 and 5000 still to go until `retryNotBefore`, the timer runs for 5000.
    this.retryTimer.start(Math.max(delay, this.retryNotBefore - now), () => {
      this.retryCount += 1;
      this.renew();
    });
    // If only a renewal has failed, the old socket still works and the owner hears nothing.
    if (!this.isConnected) this.owner.onStatus('CONNECTING');
  }

  /** The old socket stays until there is a new lease to open another with. */
  private renew(): void {
    if (!this.isActive() || this.refresh) return;
    this.refresh = new AbortController();
    fetchGrant(this.refresh.signal)
      .then(
        (grant) => this.moveTo(grant),
        (error) => this.recover(error),
      )
      .finally(() => {
        // Cleared only after `moveTo` or `recover` has run. Those must therefore plan a retry by
        // timer: a direct call of `renew` from there would return without doing anything.
        this.refresh = null;
      });
  }

  private moveTo(grant: ImTransportGrant): void {
    if (!this.isActive()) return;
    // A connection belongs to one user; a grant for somebody else must not carry it on.
    if (grant.userId !== this.grant.userId) {
      this.fail(new Error('IM_TRANSPORT_IDENTITY_STALE'));
      return;
    }
    this.grant = grant;
    this.open();
  }

  private recover(error: unknown): void {
    if (!this.isActive()) return;
    if (isRefusal(error)) {
      this.fail(new Error('IM_TRANSPORT_CONNECT_REJECTED', { cause: error }));
    } else this.planRetry(imRequestRetryAfter(error));
  }
}

function isInFront(): boolean {
  return appState.current() === 'active';
}
