/*
 * Decides whether the card screen may turn to a new reservation, and if so clears what belongs to
 * the old one. The current order is read afresh, and the kept paid and free requests are each
 * traced to their order; a pending network change, an unknown request or an order that can't be
 * left ends the attempt with an error. Kept requests are cleared only after all these checks, so a
 * refusal leaves them as they were. The orders found on the way stay in the list.
 */
import { isSameHex } from '@/wallet/evm/isSameHex';
import { fetchUCardOrder, lookupUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import { hasSignedCardPayment } from '../payment/paymentPresence';
import type { UCardOrder } from '../records/order';
import { canStartAnotherUCard, hasClosedUnpaid } from '../records/orderRules';
import type { UCardFreeRequest, UCardPaidRequest } from '../records/requests';
import { openUCardStores } from '../requests/intentStores';
import { matchesUCardPaymentSelection } from '../requests/matches';
import { forgetUCardNonce } from '../requests/nonceReservation';
import type { UCardCore } from './createUCardCore';
import { mergeOrder } from './ucardState';

/**
 * Lets go of the current order and of the requests that are kept, so that another card can be
 * reserved; refuses while one of them could still be paid or made.
 */
export async function startNewReservation(core: UCardCore, scope: UCardScope): Promise<true> {
  const { store } = core;
  const { requireCurrent } = scope;
  const stores = openUCardStores(scope);
  const networkChange = await stores.network.readRequest();
  requireCurrent();
  if (networkChange) throw new Error('UCARD_NETWORK_CHANGE_PENDING');

  const current = await readCurrentOrder(core, scope);
  if (current) await requireLeavable(core, scope, current);

  const paid = await stores.paid.readRequest();
  requireCurrent();
  // Null when no paid request is kept, and the checks below are then skipped.
  const paidOrder = paid && (await findOrderOf(scope, paid, current));
  if (paidOrder) {
    requireAnswer(answersPaidRequest(paid, paidOrder, scope));
    // The current order has been checked already, so only a different one needs it.
    if (paidOrder.orderNo !== current?.orderNo) await requireLeavable(core, scope, paidOrder);
  }
  const free = await stores.free.readRequest();
  requireCurrent();
  const freeOrder = free && (await findOrderOf(scope, free, current));
  // With no free request kept there is nothing to check. Otherwise the request must have led to a
  // free reservation and not to an order of another kind.
  requireAnswer(!freeOrder || freeOrder.receiptType === 'free_reservation');

  if (paid) await stores.paid.clearRequest();
  requireCurrent();
  if (free) await stores.free.clearRequest();
  requireCurrent();
  // `orderCleared` is set along with the null order, so that a later load can tell an order let go
  // on purpose from one never chosen.
  store.setState(({ orders }) => ({
    orders: [paidOrder, freeOrder, current].reduce<UCardOrder[]>(
      (merged, order) => (order ? mergeOrder(merged, order) : merged),
      orders,
    ),
    order: null,
    orderCleared: true,
    kept: { paid: null, free: null },
  }));
  return true;
}

async function readCurrentOrder({ store }: UCardCore, scope: UCardScope) {
  const { order: known } = store.getState();
  if (!known) return null;
  const order = await fetchUCardOrder(scope, known.orderNo);
  // Both numbers must agree: the right order number with another request id would tie the local
  // records to the wrong request.
  requireAnswer(order.orderNo === known.orderNo && order.requestId === known.requestId);
  return order;
}

/**
 * A signed payment holds its order fast, unless the service has refused it and closed the order:
 * then it was never sent, and its nonce is free again.
 */
async function requireLeavable(
  { store }: UCardCore,
  scope: UCardScope,
  order: UCardOrder,
): Promise<void> {
  const { requestId, status, paymentSnapshot: snapshot } = order;
  // Both signs are needed: the payment was reported as unsent by this controller, and the order is
  // closed without payment. Either one alone doesn't free the nonce.
  const isUnsent = requestId === store.getState().unsentRequest && hasClosedUnpaid(order);
  if (isUnsent && snapshot) {
    const payer = { chainId: Number(snapshot.chainId), address: snapshot.payerAddress };
    await forgetUCardNonce(payer, requestId);
    scope.requireCurrent();
    return;
  }
  // The signature is looked up just for orders pending payment or closed. For any other status
  // `none` is passed, and the order's own state decides.
  const isUnpaid = status === 'pending_payment' || status === 'closed';
  const isSigned = isUnpaid && (await hasSignedCardPayment(scope, requestId));
  if (!canStartAnotherUCard(order, isSigned ? 'signed' : 'none')) throw originalRequired();
}

/** A request that the service doesn't know must be finished first: it could still become an order. */
async function findOrderOf(
  scope: UCardScope,
  { requestId }: UCardFreeRequest,
  current: UCardOrder | null,
): Promise<UCardOrder> {
  // The current order was fetched a moment ago, so a second lookup of the same request is saved.
  if (current?.requestId === requestId) return current;
  const order = await lookupUCardOrder(scope, requestId);
  if (!order) throw new Error('UCARD_REQUEST_UNFINISHED');
  requireAnswer(order.requestId === requestId);
  return order;
}

function answersPaidRequest(
  request: UCardPaidRequest,
  order: UCardOrder,
  { address }: UCardScope,
): boolean {
  // The request id alone isn't enough: card type, payer and payment selection must also be those
  // that were asked for, or the request would be cleared on the strength of a different order.
  return (
    order.cardType === request.cardType &&
    isSameHex(order.paymentSnapshot?.payerAddress, address) &&
    matchesUCardPaymentSelection(request, order)
  );
}

function requireAnswer(isAnswer: boolean): void {
  if (!isAnswer) throw new Error('UCARD_REQUEST_CONFLICT');
}

function originalRequired(): Error {
  return new Error('UCARD_ORIGINAL_REQUIRED');
}
