import { devLog } from '@/api/log/developmentLog';
import { getRuntimeEnv } from '@/config/environment';
import type { AppLanguage } from '@/config/preferences';
import { clock } from '@/platform/clock/clock';
import { showToast } from '@/ui/toast/toasts';
import { formatPelvastraOpenTiming } from '../page/formatOpenTiming';

/** Tells developers how long the page took, from the start and from the moment it had its ticket. */
export function reportOpenTiming(
  milestone: 'session-ready' | 'profile-paint',
  startedAt: number,
  ticketAt: number,
  language: AppLanguage,
): void {
  const now = clock.monotonicNow();
  const timing = {
    milestone,
    totalMs: Math.round(now - startedAt),
    ticketMs: Math.round(ticketAt - startedAt),
    webMs: Math.round(now - ticketAt),
  };
  devLog('[Pelvastra] open timing', timing);
  if (getRuntimeEnv() === 'dev') {
    showToast({ message: formatPelvastraOpenTiming({ ...timing, language }), action: 'info' });
  }
}
