import type { Hex } from 'viem';
import type { PaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { UCardDesignReview } from '../records/design';
import type { UCardOrder } from '../records/order';
import type { UCardSignatureState } from '../records/orderRules';
import type { UCardDesignMedia, UCardView } from './ucardController';

type Derived =
  | 'pendingRequest'
  | 'pendingFreeRequest'
  | 'isRequestUnfinished'
  | 'signatureState'
  | 'paymentStanding'
  | 'designReview'
  | 'designReviewRefreshing'
  | 'designReviewFailed'
  | 'designReviewError'
  | 'designMedia';

/** All that is known of a holder's cards; the screen is shown what `toUCardView` makes of it. */
export interface UCardState extends Omit<UCardView, Derived> {
  /** The holder has let go of all orders: the next load picks none by itself. */
  orderCleared: boolean;
  /** The ids of the requests kept on this device; that for a network change is `networkChange`. */
  kept: { paid: string | null; free: string | null };
  /** Whether the payment of a request is signed. */
  signature: { requestId: string; state: UCardSignatureState } | null;
  /** What became of the payment that the current order waits for, as far as the node tells. */
  standing: { txHash: Hex; value: PaymentStanding } | null;
  /** The request whose signed payment the service won't take any more: it was never sent. */
  unsentRequest: string | null;
  review: DesignReviewSlot | null;
  /** A change of it has the review read anew. */
  reviewVersion: number;
  reviewError: { orderNo: string; reason: string } | null;
  media: { key: string; assets: UCardDesignMedia } | null;
  /** A change of it has missing pictures read anew. */
  mediaVersion: number;
}

export interface DesignReviewSlot {
  orderNo: string;
  version: number;
  /** What was read last; null when it never could be. */
  value: UCardDesignReview | null;
}

export const initialUCardState: UCardState = {
  config: null,
  eligibility: null,
  identity: null,
  orders: [],
  order: null,
  referrals: null,
  nextPage: null,
  loading: true,
  ready: false,
  busy: false,
  appearanceSaving: false,
  designSaving: false,
  error: null,
  fundingIssue: null,
  clock: null,
  quote: null,
  credentialKind: null,
  credentialOpen: false,
  networkChange: null,
  orderCleared: false,
  kept: { paid: null, free: null },
  signature: null,
  standing: null,
  unsentRequest: null,
  review: null,
  reviewVersion: 0,
  reviewError: null,
  media: null,
  mediaVersion: 0,
};

/** Takes an order's place in the list, or the first one. */
export function mergeOrder(orders: readonly UCardOrder[], order: UCardOrder): UCardOrder[] {
  const isListed = orders.some(({ orderNo }) => orderNo === order.orderNo);
  return isListed
    ? orders.map((listed) => (listed.orderNo === order.orderNo ? order : listed))
    : [order, ...orders];
}
