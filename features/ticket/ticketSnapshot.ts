/*
 * Turns unknown answers about the Ticket market into typed records and throws as soon as something
 * doesn't hold. A snapshot carries the fields of a session beside its own, so
 * `parseTicketSnapshot` hands the same record to `parseTicketMarketSession`, and leaves the quote
 * and the two sides of the book to private helpers. Values are checked one by one, then against
 * each other: price bands, order of levels, order of times. Amounts stay the text that was sent;
 * BigNumber serves only to compare them.
 */
import BigNumber from 'bignumber.js';
import { ticketAmount, ticketRecord, ticketTime } from './ticketValues';

const SESSIONS = ['open', 'closed', 'break', 'suspended', 'preopen'] as const;
const SYMBOL = 'TICKET/USDT';
/**
 * Unlike other amounts, a change may be negative: "-1.25" passes, "+1.25" and ".5" don't.
 */
const CHANGE = /^-?\d{1,28}(?:\.\d{1,18})?$/;
const MAX_LEVELS_SENT = 10;
const LEVELS_KEPT = 5;

export interface TicketMarketSession {
  session: (typeof SESSIONS)[number];
  serverTime: string;
  nextOpenAt: string | null;
}

export interface TicketSnapshotQuote {
  lastPrice: string | null;
  previousClose: string | null;
  upperLimit: string | null;
  lowerLimit: string | null;
  volume: string | null;
  changePercent: string | null;
}

export interface TicketBookLevel {
  price: string;
  quantity: string;
}

export interface TicketSnapshot extends TicketMarketSession {
  symbol: typeof SYMBOL;
  asOf: string;
  quote: TicketSnapshotQuote | null;
  /** Best offers first, five on each side. */
  book: { asks: TicketBookLevel[]; bids: TicketBookLevel[] } | null;
  bookAsOf: string | null;
}

export function parseTicketMarketSession(value: unknown): TicketMarketSession {
  const { session, serverTime, nextOpenAt } = ticketRecord(value);
  // `find` returns the entry of SESSIONS itself, which gives the narrow type without a cast; an
  // unknown or absent session ends up undefined.
  const known = SESSIONS.find((name) => name === session);
  if (!known) throw new Error('Invalid Ticket session');
  return {
    session: known,
    serverTime: ticketTime(serverTime),
    nextOpenAt: nextOpenAt === null ? null : ticketTime(nextOpenAt),
  };
}

export function parseTicketSnapshot(value: unknown): TicketSnapshot {
  const record = ticketRecord(value);
  if (record.symbol !== SYMBOL) throw new Error('Invalid Ticket market');
  const quote = record.quote === null ? null : parseQuote(record.quote);
  const sides = record.book === null ? null : ticketRecord(record.book);
  const session = parseTicketMarketSession(record);
  const asOf = ticketTime(record.asOf);
  const book = sides && { asks: parseLevels(sides.asks, 1), bids: parseLevels(sides.bids, -1) };
  // `==` also accepts a missing field here, while `nextOpenAt` has to be sent as null.
  const bookAsOf = record.bookAsOf == null ? null : ticketTime(record.bookAsOf);
  // `ticketTime` lets through a single fixed-width UTC format, so comparing text compares time:
  // "2026-05-06T09:59:59Z" sorts before "2026-05-06T10:00:00Z". Equal times pass.
  if (asOf > session.serverTime) throw new Error('Invalid Ticket snapshot time');
  if (bookAsOf && (!book || bookAsOf > asOf)) throw new Error('Invalid Ticket book time');
  return { symbol: SYMBOL, ...session, asOf, quote, book, bookAsOf };
}

function parseQuote(value: unknown): TicketSnapshotQuote {
  const quote = ticketRecord(value);
  // Null means that the price isn't known. A price of zero is refused, whereas the volume below
  // may be zero.
  const priceOrNull = (price: unknown) => (price === null ? null : ticketAmount(price, true));
  const parsed = {
    lastPrice: priceOrNull(quote.lastPrice),
    previousClose: priceOrNull(quote.previousClose),
    upperLimit: priceOrNull(quote.upperLimit),
    lowerLimit: priceOrNull(quote.lowerLimit),
    volume: quote.volume === null ? null : ticketAmount(quote.volume),
    changePercent: parseChange(quote.changePercent),
  };
  const { lowerLimit, upperLimit } = parsed;
  // Compared as numbers, since as text "9" would come after "10". Equal limits pass, and a missing
  // one skips the check.
  if (lowerLimit && upperLimit && BigNumber(lowerLimit).gt(upperLimit)) {
    throw new Error('Invalid Ticket price bands');
  }
  return parsed;
}

function parseChange(value: unknown): string | null {
  if (value === null) return null;
  if (typeof value !== 'string' || !CHANGE.test(value)) throw new Error('Invalid Ticket change');
  return value;
}

/** `direction` is 1 where prices rise from level to level and -1 where they fall. */
function parseLevels(value: unknown, direction: 1 | -1): TicketBookLevel[] {
  if (value === null) return [];
  if (!Array.isArray(value) || value.length > MAX_LEVELS_SENT) {
    throw new Error('Invalid Ticket depth');
  }
  const levels = value.map((entry) => {
    const level = ticketRecord(entry);
    return {
      price: ticketAmount(level.price, true),
      quantity: ticketAmount(level.quantity, true),
    };
  });
  for (const [index, level] of levels.entries()) {
    const previous = levels[index - 1];
    // `comparedTo` gives 1, 0 or -1. Asks of 15.1 and 15.2 give 1 as wanted; two equal prices give
    // 0, which fits neither direction, so a repeated level is refused.
    if (previous && BigNumber(level.price).comparedTo(previous.price) !== direction) {
      throw new Error('Invalid Ticket depth order');
    }
  }
  // Cut only after the check, so a seventh level out of order still refuses the whole snapshot.
  return levels.slice(0, LEVELS_KEPT);
}
