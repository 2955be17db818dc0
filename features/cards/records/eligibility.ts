/*
 * Turns an untyped answer about the free virtual card into a checked record. The fields pass
 * through the readers from ./values one by one, and a rule across two of them is added on top.
 */
import { bool, id, invalid, oneOf, orNull, record, time } from './values';

/** The holder's right to one free virtual card. */
export interface UCardEligibility {
  status: 'eligible' | 'pending_review' | 'claimed' | 'ineligible';
  cardType: 'virtual';
  /** Of the claimed card, and of no other. */
  orderNo: string | null;
  claimOpen: boolean;
  serverTime: string;
}

const eligibilityStatus = oneOf<UCardEligibility['status']>([
  'eligible',
  'pending_review',
  'claimed',
  'ineligible',
]);
const virtual = oneOf(['virtual']);

export function parseEligibility(value: unknown): UCardEligibility {
  const sent = record(value);
  const status = eligibilityStatus(sent.status);
  const orderNo = orNull(sent.orderNo, id);
  // Compares two booleans, so an order number goes with 'claimed' and with no other status:
  // 'claimed' with null is refused, and so is 'eligible' with 'order-001'.
  if ((status === 'claimed') !== (orderNo !== null)) invalid();
  return {
    status,
    cardType: virtual(sent.cardType),
    orderNo,
    claimOpen: bool(sent.claimOpen),
    serverTime: time(sent.serverTime),
  };
}
