import type { UCardType } from '../records/cardValues';
import type { UCardOrder } from '../records/order';

interface ConflictOptions {
  /** Of the order that stands in the way. */
  expected: { payer: string } | { cardType: UCardType };
  fetch: () => Promise<UCardOrder>;
  clearRejected: () => Promise<void>;
  requireCurrent: () => void;
}

/** Gives the order that the service has named as the reason for refusing a new one. */
export async function recoverUCardCreateConflict(
  orderNo: string,
  { expected, fetch, clearRejected, requireCurrent }: ConflictOptions,
): Promise<UCardOrder> {
  requireCurrent();
  const order = await fetch();
  requireCurrent();
  const payer = order.paymentSnapshot?.payerAddress.toLowerCase();
  const isExpected =
    'payer' in expected
      ? payer === expected.payer.toLowerCase()
      : payer !== undefined && order.cardType === expected.cardType;
  if (order.orderNo !== orderNo || !isExpected) throw new Error('UCARD_REQUEST_CONFLICT');
  await clearRejected();
  requireCurrent();
  return order;
}
