import { hasReservedPaymentSignature } from '@/wallet/order-payments/signedReservedPayments';
import type { UCardScope } from '../api/ucardRequest';

/** Keeps the card payments apart from those of other products. */
export const CARD_PAYMENTS = 'ucard';

/** Whether this device keeps a signed payment of a request. */
export async function hasSignedCardPayment(scope: UCardScope, requestId: string): Promise<boolean> {
  const isSigned = await hasReservedPaymentSignature(scope, requestId, CARD_PAYMENTS);
  scope.requireCurrent();
  return isSigned;
}
