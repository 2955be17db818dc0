import { useEffect, useEffectEvent } from 'react';
import { runAt } from '@/platform/clock/runAt';

/** The market lives by this clock, all year round. */
export const UTC_PLUS_8_MS = 8 * 60 * 60_000;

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

export interface ServerMoment {
  time: string;
  /** What the server's clock showed in an answer, and when that answer came by the device's clock. */
  serverTime: string;
  receivedAt: number;
}

/** Runs `action` just after the server's clock has reached a time; null waits for nothing. */
export function useAtServerTime(moment: ServerMoment | null, action: () => void): void {
  const act = useEffectEvent(action);
  const at =
    moment && moment.receivedAt + Date.parse(moment.time) - Date.parse(moment.serverTime) + 1;
  useEffect(() => (at === null ? undefined : runAt(at, () => act())), [at]);
}

function atUtcPlus8(time: string): string {
  return new Date(Date.parse(time) + UTC_PLUS_8_MS).toISOString();
}
