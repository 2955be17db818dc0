import { clock } from '@/platform/clock/clock';
import type { TicketFundsSession } from './ticketFunds';

/** One for the whole app: screens that open one after the other don't ask the server again. */
let retained: { scopeKey: string; session: TicketFundsSession } | null = null;

export function retainSession(scopeKey: string, session: TicketFundsSession | null): void {
  retained = session && { scopeKey, session };
}

export function readRetainedSession(scopeKey: string): TicketFundsSession | null {
  return retained?.scopeKey === scopeKey ? whileLive(retained.session) : null;
}

export function whileLive(session: TicketFundsSession | null): TicketFundsSession | null {
  return session && Date.parse(session.expiresAt) > clock.now() ? session : null;
}
