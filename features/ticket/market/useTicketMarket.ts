/*
 * Keeps the market snapshot and the candles in the query cache and feeds them from reads and from
 * a stream. A snapshot with an open session turns the stream on, and its updates go to the same
 * cache keys that the reads fill. While the session isn't open, polling asks for the session alone
 * and fetches a whole snapshot once that has changed to open. An error of the stream takes
 * precedence over those of the queries.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { isAuthError, WalletCoreApiError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type { TicketCandleInterval } from '../shared/candles';
import type { TicketMarketQuery } from '../shared/marketState';
import { marketTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import type { TicketMarketSession, TicketSnapshot } from '../ticketSnapshot';
import { keepStreamOpen } from './keepStreamOpen';
import { readTicketMarketStream, type TicketStreamUpdate } from './readTicketMarketStream';
import { fetchTicketCandles, fetchTicketSnapshot } from './ticketMarketClient';
import {
  storeTicketMarketSession,
  ticketMarketSessionKey,
  ticketMarketSessionOptions,
} from './ticketMarketSession';

const POLL_MS = 30_000;
const FRESH_MS = 10_000;
/**
 * Candles of an interval no longer shown stay cached for five minutes, so going back to it can
 * draw them at once.
 */
const CANDLES_KEPT_MS = 300_000;

/** The live market: a stream while it is open, a look every half minute while it isn't. */
export function useTicketMarket(
  funds: TicketFunds,
  interval: TicketCandleInterval,
): TicketMarketQuery {
  const client = useQueryClient();
  const { baseUrl } = funds;
  const snapshotKey = marketTicketKey(funds, 'snapshot');
  const candlesKey = marketTicketKey(funds, 'candles', interval);
  const sessionKey = ticketMarketSessionKey(funds);

  const snapshot = useTicketRead<TicketSnapshot>({
    funds,
    key: snapshotKey,
    action: 'marketSnapshot',
    read: async ({ accessToken, requireCurrent }) => {
      // While the market isn't open, only the session fields can be out of date. They are laid
      // over the held snapshot, which saves reading quote and book again.
      const held = client.getQueryData<TicketSnapshot>(snapshotKey);
      if (held && held.session !== 'open') {
        await client.fetchQuery(ticketMarketSessionOptions(funds));
        requireCurrent();
        const session = client.getQueryData<TicketMarketSession>(sessionKey);
        if (session && session.session !== 'open') return { ...held, ...session };
      }
      const next = await fetchTicketSnapshot(baseUrl, accessToken);
      // Throws when the scope this read began in is no longer the current one. It has to come
      // before the store, or an old answer would end up in the cache.
      requireCurrent();
      storeTicketMarketSession(client, sessionKey, next);
      return next;
    },
    // An open market's snapshot counts as fresh for ten seconds, any other as stale at once.
    staleTime: ({ state }) => (state.data?.session === 'open' ? FRESH_MS : 0),
    // Without a snapshot to go by there is no stream either: a failed read has to be made good.
    refetchInterval: ({ state: { data, status } }) =>
      status === 'error' || (data && data.session !== 'open') ? POLL_MS : false,
  });
  const candles = useTicketRead({
    funds,
    key: candlesKey,
    action: 'marketCandles',
    read: ({ accessToken }) => fetchTicketCandles({ baseUrl, accessToken, interval }),
    staleTime: FRESH_MS,
    gcTime: CANDLES_KEPT_MS,
  });

  const { data: market, isSuccess, isFetching } = snapshot.query;
  // A read of the snapshot takes the stream down until it is done, so the two don't write the same
  // entry in turn. After a failed read the stream stays down.
  const isLive = snapshot.enabled && market?.session === 'open' && isSuccess && !isFetching;
  const streamError = useMarketStream(funds, interval, isLive, ({ market: next, candles }) => {
    storeTicketMarketSession(client, sessionKey, next);
    // Giving undefined leaves the entry untouched, `dataUpdatedAt` included, so whoever follows
    // that time sees no change.
    client.setQueryData<TicketSnapshot>(snapshotKey, (held) =>
      // Nothing to draw and nothing to read again where only times have changed.
      held && viewOf(held) === viewOf(next) ? undefined : next,
    );
    // An answer on its way is older than this.
    void client.cancelQueries({ queryKey: candlesKey, exact: true });
    // Has to follow the cancellation, which puts the entry back to its state before the fetch.
    client.setQueryData(candlesKey, candles);
  });

  const history = candles.query.data;
  return {
    data: market && { market, candles: history },
    enabled: snapshot.enabled,
    authenticated: funds.userId !== null,
    isPending: snapshot.query.isPending,
    isFetching,
    isError: streamError !== null || snapshot.query.isError,
    error: streamError ?? snapshot.query.error,
    dataUpdatedAt: snapshot.query.dataUpdatedAt,
    refetch: async () => {
      await Promise.all([snapshot.refresh(), candles.refresh()]);
    },
    candlesPending: candles.query.isPending,
    candlesFetching: candles.query.isFetching,
    candlesIsError: streamError !== null || candles.query.isError,
    candlesError: streamError ?? candles.query.error,
  };
}

/** Streams while `isLive`; gives what keeps the stream from running. */
function useMarketStream(
  funds: TicketFunds,
  interval: TicketCandleInterval,
  isLive: boolean,
  onUpdate: (update: TicketStreamUpdate) => void,
): Error | null {
  const [error, setError] = useState<Error | null>(null);
  const { baseUrl, scopeKey, session } = funds;
  const accessToken = session?.accessToken ?? '';
  // Holds what the connection depends on. A change of any part closes the stream and opens
  // another; null keeps it closed.
  const streamKey = isLive ? JSON.stringify([baseUrl, scopeKey, accessToken, interval]) : null;

  // An effect event sees the latest callback without the stream having to restart on each render.
  const handleUpdate = useEffectEvent(onUpdate);
  const start = useEffectEvent(() => {
    const { requireCurrent } = funds.scopeForCurrent();
    return keepStreamOpen({
      connect: (signal, onConnected) =>
        readTicketMarketStream({
          baseUrl,
          accessToken,
          interval,
          signal,
          onSnapshot: (update) => {
            // An update for a scope that has been left is stopped here, before it counts as a
            // connection or reaches the cache.
            requireCurrent();
            onConnected();
            handleUpdate(update);
            setError(null);
          },
        }),
      onFailure: (failure, isGraceful) => {
        try {
          requireCurrent();
        } catch {
          return false;
        }
        // An orderly end is no error to show; the stream is simply opened again.
        if (isGraceful) return true;
        // No retry with the refused token: a new one changes `streamKey`, which starts a stream of
        // its own.
        if (isAuthError(failure) && renewRefusedSession(funds)) return false;
        setError(failure);
        captureError(failure, { module: 'ticket', action: 'marketStream' });
        return !(failure instanceof WalletCoreApiError && isFinal(failure));
      },
    });
  });
  useEffect(() => {
    if (streamKey === null) return;
    const stop = start();
    return () => {
      stop();
      // An error must not outlive the stream it came from.
      setError(null);
    };
  }, [streamKey]);
  return error;
}

/** To ask again would change nothing. */
function isFinal(error: WalletCoreApiError): boolean {
  return error.isAuthError || error.code === 404;
}

/**
 * Picks the fields whose change counts as news; times other than the next opening are left out.
 */
function viewOf({ session, nextOpenAt, quote, book }: TicketSnapshot): string {
  return JSON.stringify([session, nextOpenAt, quote, book]);
}
