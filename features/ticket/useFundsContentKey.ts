import { useState } from 'react';
import type { TicketFunds } from './useTicketFundsSession';

/**
 * The key of what a screen shows of one funds account: another account starts it afresh. While a
 * session is renewed there is none for a moment; then the last user of the same scope still counts.
 */
export function useFundsContentKey({ scopeKey, session }: TicketFunds): string {
  const [last, setLast] = useState({ scopeKey, userId: session?.userId });
  const userId = session?.userId ?? (last.scopeKey === scopeKey ? last.userId : undefined);
  if (last.scopeKey !== scopeKey || last.userId !== userId) setLast({ scopeKey, userId });
  return `${scopeKey}:${userId ?? ''}`;
}
