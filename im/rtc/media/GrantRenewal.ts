/*
 * Renews the grant in a cycle: a timer fires 45 seconds before expiry, a new grant is requested,
 * its token goes to the server over the open signalling socket, and the result is stored in the
 * shared scope. Each success arms the timer again, so one call of schedule keeps the cycle going
 * until stop or a failure ends it. Failures that may pass are retried while the old grant still
 * has time; others close the socket for a reconnect.
 */
import { captureError } from '@/api/log/captureError';
import { RestartableTimer } from '@/im/transport/RestartableTimer';
import { clock } from '@/platform/clock/clock';
import { isConnectionFailure } from './isConnectionFailure';
import { assertRtcGrant, grantExpiry, type RtcSessionGrant, type RtcTarget } from './rtcGrant';
import type { SessionParts } from './SessionParts';
import { SignalTimeoutError, SocketClose } from './signalling';

const LEAD_MS = 45_000;
const SHORTEST_DELAY_MS = 1000;
const LONGEST_RETRY_MS = 5000;
/** Kept for one more "renew", which may take as long to time out. */
const SIGNAL_RESERVE_MS = 15_000;

/** Keeps the grant and its ICE servers fresh for as long as the connection lasts. */
export class GrantRenewal {
  private readonly timer = new RestartableTimer();

  constructor(
    private readonly parts: Pick<SessionParts, 'scope' | 'signalling' | 'transports'>,
    private readonly requestGrant: (target: RtcTarget) => Promise<RtcSessionGrant>,
  ) {}

  /** Well before the grant expires, unless a delay is given. */
  schedule(delayMs?: number): void {
    const { scope, signalling } = this.parts;
    const { grant } = scope;
    if (!grant) return;
    const { socket } = signalling;
    // With ten minutes left the timer runs 9 min 15 s; with 30 seconds left the difference is
    // negative and one second is used. A given delay is taken as it is, without that floor.
    const delay =
      delayMs ?? Math.max(SHORTEST_DELAY_MS, grantExpiry(grant) - clock.now() - LEAD_MS);
    this.timer.start(delay, () => {
      this.renew().catch((error) => {
        // A failure that belongs to a replaced or closed socket is dropped, since closing here
        // would hit the newer connection.
        if (!scope.isOwned || signalling.socket !== socket || !signalling.isOpen) return;
        captureError(error, { operation: 'mediasoup_renew' });
        signalling.close(SocketClose.RECONNECT);
      });
    });
  }

  stop(): void {
    this.timer.stop();
  }

  private async renew(): Promise<void> {
    const { scope, signalling, transports } = this.parts;
    const { target, grant } = scope;
    if (!target || !grant) return;
    scope.requireCurrent();
    // Negated so that an unreadable date, which parses to NaN, counts as expired too.
    if (!(Date.parse(grant.expiresAt) > clock.now())) throw new Error('RTC_SESSION_EXPIRED');
    const { socket } = signalling;
    // The connection may change during an await, so this is asked again afterwards, before
    // anything is sent or stored.
    const requireConnection = () => {
      scope.requireCurrent();
      if (signalling.socket !== socket) throw new Error('RTC_CONNECTION_SUPERSEDED');
      if (!scope.recoveryAllowed || !signalling.isOpen) throw new Error('RTC_SIGNAL_CLOSED');
    };
    const remaining = () => grantExpiry(grant) - clock.now();

    let next: RtcSessionGrant;
    try {
      next = await this.requestGrant(target);
    } catch (error) {
      requireConnection();
      // With three seconds left the retry comes after three seconds, not five.
      if (!isConnectionFailure(error) || remaining() <= 0) throw error;
      captureError(error, { operation: 'mediasoup_renew_retry' });
      this.schedule(Math.min(LONGEST_RETRY_MS, remaining()));
      return;
    }
    requireConnection();
    assertRtcGrant(next, scope.userId);
    // A grant for another room, node or server is not stored; the session reconnects instead of
    // renewing in place.
    if (!isSameRoom(next, grant)) {
      signalling.close(SocketClose.RECONNECT);
      return;
    }

    try {
      await signalling.request('renew', { token: next.token });
    } catch (error) {
      requireConnection();
      // With 18 seconds left, 3 are spare: the retry starts then and still has its 15 seconds.
      // With 15 or fewer left the error goes to the handler in schedule.
      const spare = remaining() - SIGNAL_RESERVE_MS;
      if (!(error instanceof SignalTimeoutError) || spare <= 0) throw error;
      captureError(error, { operation: 'mediasoup_signal_renew_retry' });
      this.schedule(Math.min(LONGEST_RETRY_MS, spare));
      return;
    }
    requireConnection();

    const { token, expiresAt, iceServers, iceExpiresAt } = next;
    // iceExpiresAt counts seconds, the clock milliseconds. Servers with more than 45 seconds left
    // stay, together with their own expiry, which spares the transports an ICE restart.
    const areIceServersOld = grant.iceExpiresAt * 1000 - clock.now() <= LEAD_MS;
    if (areIceServersOld) {
      await transports.renewIceServers(iceServers, requireConnection);
      requireConnection();
    }
    scope.grant = {
      // Events may have changed role and rights meanwhile.
      ...(scope.grant ?? grant),
      token,
      expiresAt,
      ...(areIceServersOld && { iceServers, iceExpiresAt }),
    };
    // Has to follow the assignment, because the delay is worked out from scope.grant.
    this.schedule();
  }
}

function isSameRoom(
  next: RtcSessionGrant,
  { roomId, nodeId, serverUrl }: RtcSessionGrant,
): boolean {
  return next.roomId === roomId && next.nodeId === nodeId && next.serverUrl === serverUrl;
}
