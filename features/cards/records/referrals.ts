/*
 * Reads a page of invited people together with the sums over all pages. Page and sums arrive in
 * one answer, and a single bad entry refuses the whole of it. Answers that name no asset are read
 * as USDT, both in the sums and in the entries.
 */
import { cardType, type UCardAsset, type UCardType, ucardAsset } from './cardValues';
import {
  amount,
  id,
  integer,
  items,
  oneOf,
  optional,
  orNull,
  record,
  string,
  time,
} from './values';

export interface UCardReferralItem {
  orderNo: string;
  cardType: UCardType;
  amount: string;
  asset: UCardAsset;
  status: 'pending';
  referredName: string;
  referredPhone: string;
  referredEmail: string;
  createdAt: string;
}

/** One page of those whom the holder has invited, under the sums of all. */
export interface UCardReferrals {
  inviteCode: string;
  pendingAmount: string;
  /**
   * Amounts of different assets are kept apart here, as decimal texts and not as numbers.
   */
  pendingByAsset: { asset: UCardAsset; amount: string }[];
  creditedAmount: string;
  nextPage: number | null;
  items: UCardReferralItem[];
}

/**
 * An entry with another status is refused, not skipped, so a new status has to be added here and
 * in the type first.
 */
const pending = oneOf(['pending']);

export function parseReferrals(value: unknown): UCardReferrals {
  const sent = record(value);
  // Read ahead of the record because it is used twice: if no sums by asset were sent, a
  // pendingAmount of '12.5' also becomes the one entry of 12.5 USDT. The fallback is for a missing
  // list, and `??` leaves an empty one alone.
  const pendingAmount = amount(sent.pendingAmount);
  return {
    inviteCode: string(sent.inviteCode, 100),
    pendingAmount,
    pendingByAsset: optional(sent.pendingByAsset, (sums) => items(sums, parseSum)) ?? [
      { asset: 'USDT', amount: pendingAmount },
    ],
    creditedAmount: amount(sent.creditedAmount),
    nextPage: orNull(sent.nextPage, integer),
    items: items(sent.items, parseReferral),
  };
}

/**
 * Unlike an entry of the page, a sum must name its asset; there is no fallback to USDT.
 */
function parseSum(value: unknown): UCardReferrals['pendingByAsset'][number] {
  const sent = record(value);
  return { asset: ucardAsset(sent.asset), amount: amount(sent.amount) };
}

/**
 * The personal fields are bounded in length but not checked for form, so they are text to show and
 * not proven addresses or numbers.
 */
function parseReferral(value: unknown): UCardReferralItem {
  const sent = record(value);
  return {
    orderNo: id(sent.orderNo),
    cardType: cardType(sent.cardType),
    amount: amount(sent.amount),
    asset: optional(sent.asset, ucardAsset) ?? 'USDT',
    status: pending(sent.status),
    referredName: string(sent.referredName, 200),
    referredPhone: string(sent.referredPhone, 100),
    referredEmail: string(sent.referredEmail, 320),
    createdAt: time(sent.createdAt),
  };
}
