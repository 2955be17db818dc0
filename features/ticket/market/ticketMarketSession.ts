/*
 * Keeps the latest known market session in the query cache. It can arrive by the query defined
 * here or be stored from another answer, and both ways use the same rule: the later server time
 * wins. The stored key must therefore be the one the query uses.
 */
import type { QueryClient, QueryKey } from '@tanstack/react-query';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { marketTicketKey } from '../shared/ticketKeys';
import type { TicketMarketSession } from '../ticketSnapshot';
import { fetchTicketMarketSession } from './ticketMarketClient';

const KEPT_MS = 60_000;

export function ticketMarketSessionKey(funds: TicketFunds): QueryKey {
  return marketTicketKey(funds, 'session');
}

/** The cached read of the market's session. Whoever uses it handles its failures. */
export function ticketMarketSessionOptions(funds: TicketFunds) {
  return {
    queryKey: ticketMarketSessionKey(funds),
    // The scope is taken before the request and checked again after it, because the account may
    // change during the wait. The signal is not passed on to the request, so an abort discards the
    // answer without stopping the call.
    queryFn: async ({ signal }: { signal: AbortSignal }) => {
      const { baseUrl, session, scopeForCurrent } = funds;
      if (!session) throw new Error('Ticket market session requires an account');
      const { requireCurrent } = scopeForCurrent();
      requireCurrent();
      const answer = await fetchTicketMarketSession(baseUrl, session.accessToken);
      requireCurrent();
      if (signal.aborted) throw new Error('Ticket market session request disposed');
      return answer;
    },
    // The query client calls this with the cached and the fetched data, so a slow answer cannot
    // replace a newer session stored meanwhile.
    structuralSharing: (held: unknown, next: unknown) =>
      chooseLater(held as TicketMarketSession | undefined, next as TicketMarketSession),
    retry: false,
    staleTime: 0,
    gcTime: KEPT_MS,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  } as const;
}

/** Takes note of the session that another answer of the market carries. */
export function storeTicketMarketSession(
  client: QueryClient,
  key: QueryKey,
  { session, serverTime, nextOpenAt }: TicketMarketSession,
): void {
  // The updater form reads the cached value at the moment of writing. Picking the three fields
  // keeps the rest of a larger answer out of the cache.
  client.setQueryData<TicketMarketSession>(key, (held) =>
    chooseLater(held, { session, serverTime, nextOpenAt }),
  );
}

/** Answers may come in another order than the server gave them. */
function chooseLater(
  held: TicketMarketSession | undefined,
  next: TicketMarketSession,
): TicketMarketSession {
  // With 08:05 held, an answer from 08:00 is dropped; at equal times the new one wins, and an
  // empty cache takes whatever comes.
  return held && held.serverTime > next.serverTime ? held : next;
}
