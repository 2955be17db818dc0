import { useState } from 'react';
import type { TicketFunds } from './ticketFunds';

/**
 * The key of what a screen shows of one funds account: another account starts it afresh. Neither the
 * first session nor a renewed one does: the user may have typed something while it was on its way.
 */
export function useFundsContentKey({ scopeKey, session }: TicketFunds): string {
  const userId = session?.userId;
  const [shown, setShown] = useState({ scopeKey, userId, users: 1 });
  if (shown.scopeKey !== scopeKey) {
    setShown({ scopeKey, userId, users: 1 });
  } else if (userId !== undefined && userId !== shown.userId) {
    const isFirst = shown.userId === undefined;
    setShown({ scopeKey, userId, users: isFirst ? shown.users : shown.users + 1 });
  }
  return `${scopeKey}:${shown.users}`;
}
