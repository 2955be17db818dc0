/*
 * Asks the server for its time once and returns a function that carries it forward by the
 * monotonic clock, so that setting the phone's time later changes nothing.
 */
import { isRecord } from '@/api/isRecord';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { clock } from '@/platform/clock/clock';
import { parseUtcTime } from './parseUtcTime';

/** The phone's own clock may be wrong, by accident or to stretch a challenge. */
export async function readServerClock(requireCurrent: () => void): Promise<() => number> {
  const status = await walletCoreRequest('/marudo/public/status', { requireCurrent });
  requireCurrent();
  const readAt = clock.monotonicNow();
  const serverTime = parseUtcTime(isRecord(status) ? status.serverTime : undefined);
  if (serverTime === null) throw timeUnavailable();
  return () => {
    const elapsed = clock.monotonicNow() - readAt;
    // Written as a negation so that NaN is refused along with a negative span.
    if (!(elapsed >= 0)) throw timeUnavailable();
    return serverTime + elapsed;
  };
}

const timeUnavailable = () => new Error('MARUDO_MINING_SERVER_TIME_UNAVAILABLE');
