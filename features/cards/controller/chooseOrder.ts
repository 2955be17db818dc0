/*
 * Decides which order the page should work on, by asking a fixed sequence of sources and stopping
 * at the first that applies. Remembered requests are looked up by their request id, and an order
 * found that way has to fit the request before it is accepted. A misfit is thrown as a conflict,
 * while an order that doesn't exist yet is an ordinary null.
 */
import { fetchUCardOrder, lookupUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import type { UCardConfig } from '../records/config';
import type { UCardEligibility } from '../records/eligibility';
import type { UCardOrder } from '../records/order';
import type { UCardFreeRequest, UCardNetworkRequest, UCardPaidRequest } from '../records/requests';
import { invalid } from '../records/values';
import {
  matchesUCardAgreement,
  matchesUCardPaymentConfig,
  validUCardNetworkChange,
} from '../requests/matches';

export interface KnownOrders {
  config: UCardConfig;
  networkChange: UCardNetworkRequest | null;
  paid: UCardPaidRequest | null;
  free: UCardFreeRequest | null;
  /** The one on the screen. */
  current: UCardOrder | null;
  /** Whether one may be picked that nobody has asked for. */
  isFree: boolean;
  listed: UCardOrder | undefined;
  eligibility: UCardEligibility | null;
}

export interface ChosenOrder {
  order: UCardOrder | null;
  /** The order whose place it takes, when a network change has gone through. */
  replaced?: UCardOrder;
}

/** What the screen works on: what is under way comes before what was looked at, and that before the rest. */
export async function chooseOrder(scope: UCardScope, known: KnownOrders): Promise<ChosenOrder> {
  const { networkChange, current, paid, free, config, eligibility } = known;
  // Comes first even when an order is on the screen, because that order may just have been
  // replaced by the change.
  if (networkChange) return findChangedOrder(scope, networkChange, config);
  if (current) return { order: await fetchUCardOrder(scope, current.orderNo) };
  if (paid) {
    return findOrderOf(
      scope,
      paid,
      (order) =>
        order.cardType === paid.cardType && matchesUCardPaymentConfig(paid, order, config, false),
    );
  }
  if (free) {
    return findOrderOf(scope, free, ({ receiptType }) => receiptType === 'free_reservation');
  }
  // From here on nothing was requested by the holder, so an order is only offered if the caller
  // permits it.
  if (!known.isFree) return { order: null };
  // Taken as listed, without another request; the eligibility is consulted only when the list has
  // none.
  if (known.listed) return { order: known.listed };
  if (!eligibility?.orderNo) return { order: null };
  return { order: await fetchFreeOrder(scope, eligibility.orderNo) };
}

export async function fetchFreeOrder(scope: UCardScope, orderNo: string): Promise<UCardOrder> {
  const order = await fetchUCardOrder(scope, orderNo);
  // The number is compared too, so an answer about a different order isn't taken for the free one.
  const isFree = order.receiptType === 'free_reservation' && order.orderNo === orderNo;
  return isFree ? order : invalid();
}

async function findChangedOrder(
  scope: UCardScope,
  request: UCardNetworkRequest,
  config: UCardConfig,
): Promise<ChosenOrder> {
  const named = await fetchUCardOrder(scope, request.orderNo);
  // Nothing under the new request id means that the change hasn't gone through, and the old order
  // remains the one to show.
  const next = await lookupUCardOrder(scope, request.requestId);
  if (!next) return { order: named };
  // The successor must fit the old order, the request and the payment configuration together; only
  // then is the old one reported as replaced.
  const isAnswer =
    validUCardNetworkChange(named, request, next) &&
    matchesUCardPaymentConfig(request, next, config, false);
  if (!isAnswer) throw new Error('UCARD_REQUEST_CONFLICT');
  return { order: next, replaced: named };
}

async function findOrderOf(
  scope: UCardScope,
  request: UCardFreeRequest,
  matches: (order: UCardOrder) => boolean,
): Promise<ChosenOrder> {
  const { requestId } = request;
  const order = await lookupUCardOrder(scope, requestId);
  // No order passes as well: the request may never have arrived, and the caller receives null.
  const isAnswer =
    !order ||
    (order.requestId === requestId && matchesUCardAgreement(request, order) && matches(order));
  if (!isAnswer) throw new Error('UCARD_REQUEST_CONFLICT');
  return { order };
}
