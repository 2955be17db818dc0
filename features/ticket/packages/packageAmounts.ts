/*
 * Does the exact decimal arithmetic behind a purchase and behind yesterday's total. Amounts enter
 * and leave as strings, so no binary rounding creeps in.
 */
import BigNumber from 'bignumber.js';
import type { TicketPackagePayoutPage } from './packageRecords';

const DAY_MS = 86_400_000;

export interface TicketPackagePurchaseBalance {
  availablePTS: string;
  costPTS: string;
  /** Null when the balance does not suffice. */
  remainingPTS: string | null;
  sufficient: boolean;
}

export function ticketPackagePurchaseBalance(
  availablePTS: string,
  costPTS: string,
): TicketPackagePurchaseBalance {
  const available = BigNumber(availablePTS);
  const cost = BigNumber(costPTS);
  // An exact match suffices and leaves '0'.
  const sufficient = available.gte(cost);
  return {
    availablePTS: available.toFixed(),
    costPTS: cost.toFixed(),
    remainingPTS: sufficient ? available.minus(cost).toFixed() : null,
    sufficient,
  };
}

/** What all packages paid yesterday; null unless the first page holds every payout there is. */
export function ticketPackageYesterdayPTS(
  payouts: TicketPackagePayoutPage | undefined,
  businessDay: string | undefined,
): string | null {
  // A further page could hold more of yesterday's payouts, so a partial sum is withheld.
  if (payouts?.page !== 1 || payouts.nextPage !== null || !businessDay) return null;
  // A date without a time is parsed as UTC and printed as UTC, so the device's time zone can't
  // shift it: '2026-03-01' gives '2026-02-28'.
  const yesterday = new Date(Date.parse(businessDay) - DAY_MS).toISOString().slice(0, 10);
  return payouts.items
    .filter(({ settleDate }) => settleDate === yesterday)
    .reduce((sum, { ptsAmount }) => sum.plus(ptsAmount), BigNumber(0))
    .toFixed();
}
