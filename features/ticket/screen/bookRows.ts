import type { TicketBookLevel, TicketSnapshot } from '../ticketSnapshot';

const LEVELS = 5;

export interface BookRow extends TicketBookLevel {
  /** Counted from the last price, from 1. */
  rank: number;
  /** Its quantity as a part of the largest in the book, in percent. */
  depth: number;
}

export type BookState = 'stale' | 'loading' | 'live' | 'closed' | 'empty' | 'unavailable';

interface BookInput {
  market?: TicketSnapshot;
  loading: boolean;
  failed: boolean;
}

export function resolveBookState({ market, loading, failed }: BookInput): BookState {
  if (failed) return 'stale';
  if (loading) return 'loading';
  if (!market?.book) return 'unavailable';
  const { asks, bids } = market.book;
  if (asks.length === 0 && bids.length === 0) return 'empty';
  return market.session === 'open' ? 'live' : 'closed';
}

/** Five rows for each side as they stand around the last price; null for an empty one. */
export function buildBookRows(book: TicketSnapshot['book'] = null) {
  const { asks, bids } = book ?? { asks: [], bids: [] };
  const largest = Math.max(...[...asks, ...bids].map(({ quantity }) => Number(quantity)));
  const toRows = (levels: TicketBookLevel[]) =>
    Array.from({ length: LEVELS }, (_, index): BookRow | null => {
      const level = levels[index];
      return level
        ? { ...level, rank: index + 1, depth: (Number(level.quantity) / largest) * 100 }
        : null;
    });
  return { asks: toRows(asks).reverse(), bids: toRows(bids) };
}
