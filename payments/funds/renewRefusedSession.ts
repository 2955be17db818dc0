import { clock } from '@/platform/clock/clock';
import type { TicketFunds } from './ticketFunds';

const RENEWAL_PAUSE_MS = 10_000;

let lastRenewal = { scopeKey: '', at: Number.NEGATIVE_INFINITY };

/**
 * Has a refused session restored. False when that was done just now: then the service confirms and
 * refuses in turns, and asking on would go round in circles.
 */
export function renewRefusedSession({ scopeKey, refresh }: TicketFunds): boolean {
  const now = clock.monotonicNow();
  if (scopeKey === lastRenewal.scopeKey && now - lastRenewal.at < RENEWAL_PAUSE_MS) return false;
  lastRenewal = { scopeKey, at: now };
  void refresh();
  return true;
}
