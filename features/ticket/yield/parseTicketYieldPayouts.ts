/*
 * Turns an unknown answer into typed payouts, throwing when an entry breaks a rule. The page
 * parser runs each item through `parseTicketYieldPayout`, which the status parser also uses for
 * today's payout.
 */
import BigNumber from 'bignumber.js';
import {
  ticketAmount,
  ticketDay,
  ticketId,
  ticketPage,
  ticketRecord,
  ticketTime,
} from '../ticketValues';
import type { TicketYieldPayout, TicketYieldPayoutPage } from './yieldRecords';

export const INVALID_YIELD = 'Invalid Ticket yield data';
const MAX_TICKETS = 30_000;

export function parseTicketYieldPayouts(value: unknown, page: number): TicketYieldPayoutPage {
  const answer = ticketPage(value, page, INVALID_YIELD);
  return { ...answer, items: answer.items.map(parseTicketYieldPayout) };
}

export function parseTicketYieldPayout(value: unknown): TicketYieldPayout {
  const payout = ticketRecord(value);
  const { basis } = payout;
  const id = ticketId(payout.id, INVALID_YIELD);
  const standardShares = ticketAmount(payout.standardShares);
  // The older basis is exempt from the count check. Under `t1_entitlement_v1` the shares must be
  // whole and at most 30,000: "30000" passes, "30000.5" and "30001" do not. Any other basis is
  // refused.
  const isSound =
    basis === 'legacy_standard_shares' ||
    (basis === 't1_entitlement_v1' && isTicketCount(standardShares));
  if (!isSound) throw new Error(INVALID_YIELD);
  return {
    id,
    settleDate: ticketDay(payout.settleDate, INVALID_YIELD),
    createdAt: ticketTime(payout.createdAt),
    ptsAmount: ticketAmount(payout.ptsAmount),
    closePrice: ticketAmount(payout.closePrice, true),
    standardShares,
    basis,
  };
}

function isTicketCount(amount: string): boolean {
  const count = BigNumber(amount);
  return count.isInteger() && count.lte(MAX_TICKETS);
}
