/*
 * Turns an unknown answer into a typed account with totals, and values such an account in dollars.
 * One malformed balance makes the whole parse throw, so a caller doesn't get a half-filled
 * account. Amounts stay decimal strings and are added with BigNumber, which keeps digits that a
 * floating-point number would lose.
 */
import BigNumber from 'bignumber.js';
import { isRecord } from '@/api/isRecord';
import { parseTicketHoldings, type TicketHoldings } from './ticketHoldings';
import { ticketAmount } from './ticketValues';

/**
 * This list drives both the type and the parsing; a name added here becomes a required field of
 * the answer.
 */
const PLATFORM_BALANCE_FIELDS = [
  'availableStandard',
  'frozenStandard',
  'ptsAvailable',
  'ptsFrozen',
  'ticketCashAvailable',
  'ticketCashFrozen',
  'usdtAvailable',
  'usdtFrozen',
] as const;

type PlatformBalanceField = (typeof PLATFORM_BALANCE_FIELDS)[number];

/**
 * Digits with an optional fraction: "12.50" passes, while "-1", "1e3" and ".5" don't.
 */
const BALANCE = /^\d+(?:\.\d+)?$/;
/**
 * Tickets have at most one decimal: "2.5" passes and "2.55" doesn't.
 */
const TICKET_BALANCE = /^\d+(?:\.\d)?$/;

interface PlatformTicketTotals {
  /** Absent for an account without golden RWA. */
  rwa?: string;
  ticket: string;
  pts: string;
  ticketCash: string;
  usdt: string;
}

/** What the user has on the Ticket platform; amounts are decimal strings. */
export interface PlatformTicketAccount extends Record<PlatformBalanceField, string> {
  goldenRwaAvailable: string | null;
  goldenRwaFrozen: string | null;
  holdings: TicketHoldings | null;
  totals: PlatformTicketTotals;
}

export function parsePlatformTicketAccount(value: unknown): PlatformTicketAccount {
  if (!isRecord(value)) throw new Error('Invalid platform account');
  // `fromEntries` loses the names of the keys, and the cast restores them. It holds because the
  // map runs over the full list of fields.
  const balances = Object.fromEntries(
    PLATFORM_BALANCE_FIELDS.map((field) => [field, parseBalance(value[field])]),
  ) as Record<PlatformBalanceField, string>;
  const ticketBalances = [balances.availableStandard, balances.frozenStandard];
  if (!ticketBalances.every((balance) => TICKET_BALANCE.test(balance))) {
    throw new Error('Invalid Ticket precision');
  }
  const goldenRwaAvailable = optionalAmount(value.goldenRwaAvailable);
  const goldenRwaFrozen = optionalAmount(value.goldenRwaFrozen);
  // A total needs both parts; if one is null, `rwa` is left out rather than counted as zero.
  const hasRwa = goldenRwaAvailable !== null && goldenRwaFrozen !== null;
  // The raw answer is spread first, so the parsed fields replace their raw forms. Further fields
  // of the answer stay in the object unchecked.
  return {
    ...value,
    ...balances,
    goldenRwaAvailable,
    goldenRwaFrozen,
    holdings: value.holdings == null ? null : parseTicketHoldings(value.holdings),
    totals: {
      ...(hasRwa ? { rwa: add(goldenRwaAvailable, goldenRwaFrozen) } : {}),
      ticket: add(balances.availableStandard, balances.frozenStandard),
      pts: add(balances.ptsAvailable, balances.ptsFrozen),
      ticketCash: add(balances.ticketCashAvailable, balances.ticketCashFrozen),
      usdt: add(balances.usdtAvailable, balances.usdtFrozen),
    },
  };
}

/** Points count one dollar each; Ticket Cash and golden RWA don't count. */
export function calcPlatformAssetValueInUSD(
  account: Pick<PlatformTicketAccount, 'holdings' | 'totals'>,
  ticketPrice: string | null,
) {
  const { holdings, totals } = account;
  // Unknown holdings or an unknown price count as 0 here, and `ticketPriceUnavailable` tells the
  // caller that the sum is then incomplete. For 3 revealed tickets at 2.50, 10 points and 5 USDT
  // the total is "22.5".
  const tickets = BigNumber(holdings?.revealedQuantity ?? 0).times(ticketPrice ?? 0);
  // With no revealed tickets a missing price changes nothing, so it isn't flagged.
  const hasTickets = holdings !== null && holdings.revealedQuantity !== '0';
  return {
    totalUSD: tickets.plus(totals.pts).plus(totals.usdt).toFixed(),
    ticketPriceUnavailable: holdings === null || (hasTickets && ticketPrice === null),
  };
}

function parseBalance(value: unknown): string {
  if (typeof value !== 'string' || !BALANCE.test(value))
    throw new Error('Invalid platform balance');
  return value;
}

function optionalAmount(value: unknown): string | null {
  // An absent field and an explicit null both give null; other values must pass `ticketAmount`.
  return value == null ? null : ticketAmount(value);
}

function add(a: string, b: string): string {
  // `toFixed` without an argument doesn't round and doesn't use exponents: "0.10" and "0.20" give
  // "0.3".
  return BigNumber(a).plus(b).toFixed();
}
