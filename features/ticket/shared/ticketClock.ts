import { useEffect, useEffectEvent } from 'react';
import { clock } from '@/platform/clock/clock';
import { runAt } from '@/platform/clock/runAt';

/** The market lives by this clock, all year round. */
export const UTC_PLUS_8_MS = 8 * 60 * 60_000;

/** The app knows the server's time to the second: to come too early is to ask again. */
const CLOCK_PRECISION_MS = 1000;
/** For a server whose own clock is behind: it isn't asked without end until its time has come. */
const PAUSE_MS = 5000;

const TEXT_LENGTHS = { minute: 16, second: 19 } as const;

/** Server times are UTC texts, as in "2026-05-06T08:00:00Z"; this gives "2026-05-06 16:00". */
export function formatTicketTime(time: string, to: keyof typeof TEXT_LENGTHS = 'minute'): string {
  return atUtcPlus8(time).slice(0, TEXT_LENGTHS[to]).replace('T', ' ');
}

/** The day that the server's clock shows, as in "2026-05-06". */
export function ticketBusinessDay(serverTime: string): string {
  return atUtcPlus8(serverTime).slice(0, 10);
}

export function endOfBusinessDay(businessDay: string): string {
  return `${businessDay}T16:00:00Z`;
}

/** Runs `action` just after the server's clock has reached a time; null waits for nothing. */
export function useAtServerTime(time: string | null, action: () => void): void {
  const act = useEffectEvent(action);
  useEffect(() => {
    if (time === null) return undefined;
    const at = Math.max(Date.parse(time) + CLOCK_PRECISION_MS, clock.now() + PAUSE_MS);
    return runAt(at, () => act());
  }, [time]);
}

function atUtcPlus8(time: string): string {
  return new Date(Date.parse(time) + UTC_PLUS_8_MS).toISOString();
}
