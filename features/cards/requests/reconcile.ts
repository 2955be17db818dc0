import { normalizeUCardCustomName, UCARD_STANDARD_FINISH } from '../records/cardValues';
import type { UCardOrder } from '../records/order';
import type {
  NewUCardFreeRequest,
  NewUCardPaidRequest,
  UCardFreeRequest,
  UCardNetworkRequest,
  UCardPaidRequest,
  UCardPaymentSelection,
} from '../records/requests';
import {
  matchesUCardAgreement,
  matchesUCardPaymentSelection,
  validUCardNetworkChange,
} from './matches';

/** What a request needs of the storage and the service. */
export interface UCardRequestOperations<Request> {
  read: () => Promise<Request | null>;
  save: (request: Request) => Promise<void>;
  newId: () => string;
  /** The order that the service has made of a request; null when it never got it. */
  lookup: (requestId: string) => Promise<UCardOrder | null>;
  /** Fails for a request that must not be sent. */
  beforeCreate?: (request: Request) => void;
  create: (request: Request) => Promise<UCardOrder>;
  /** False refuses the order. */
  validatePaymentOption?: (request: Request, order: UCardOrder, isNew: boolean) => boolean;
  requireCurrent: () => void;
  /** The request is known to be kept. */
  onPersisted: (request: Request) => void;
  /** Gives an order to go on with after `create` has failed. */
  recoverRejected?: (failure: unknown) => Promise<UCardOrder | null>;
  /** Drops the kept request if the service has refused it for good. */
  reject?: (failure: unknown) => Promise<void>;
  /** Drops a kept request that the service doesn't know and that can't be sent any more. */
  discard: () => Promise<void>;
}

export function recoverOrCreateUCardRequest(
  operations: UCardRequestOperations<UCardPaidRequest>,
  input?: NewUCardPaidRequest,
): Promise<UCardOrder> {
  const build = () => {
    const request = required(input);
    const { cardType, cardFinish, customName, referralCode } = request;
    return {
      ...request,
      cardFinish: cardType === 'physical' ? UCARD_STANDARD_FINISH : cardFinish,
      requestId: operations.newId(),
      customName: normalizeUCardCustomName(customName),
      referralCode: referralCode.trim().toUpperCase(),
    };
  };
  return reconcile(
    operations,
    build,
    (request, order) =>
      order.receiptType === 'paid_reservation' &&
      order.requestId === request.requestId &&
      order.cardType === request.cardType &&
      order.customName === request.customName &&
      matchesUCardPaymentSelection(request, order) &&
      matchesUCardAgreement(request, order),
  );
}

export function recoverOrClaimUCardRequest(
  operations: UCardRequestOperations<UCardFreeRequest>,
  input?: NewUCardFreeRequest,
): Promise<UCardOrder> {
  const build = () => {
    const request = required(input);
    const customName = normalizeUCardCustomName(request.customName);
    return { ...request, requestId: operations.newId(), customName };
  };
  return reconcile(
    operations,
    build,
    (request, order) =>
      order.receiptType === 'free_reservation' &&
      order.requestId === request.requestId &&
      order.customName === request.customName &&
      matchesUCardAgreement(request, order),
  );
}

export async function recoverOrChangeUCardNetwork(
  operations: UCardRequestOperations<UCardNetworkRequest>,
  order: UCardOrder,
  { chainId, paymentOptionId }: UCardPaymentSelection,
): Promise<UCardOrder> {
  if (order.receiptType !== 'paid_reservation') throw new Error('UCARD_NO_PAYMENT');
  const build = () => ({
    requestId: operations.newId(),
    orderNo: order.orderNo,
    chainId,
    paymentOptionId,
  });
  return reconcile(operations, build, (request, next) =>
    validUCardNetworkChange(order, request, next),
  );
}

/**
 * A request is kept before it is sent, and looked up before it is sent again: whatever gets lost on
 * the way, the service makes one order of it. A request that is kept goes before a new one.
 */
async function reconcile<Request extends { requestId: string }>(
  operations: UCardRequestOperations<Request>,
  build: () => Request,
  matches: (request: Request, order: UCardOrder) => boolean,
): Promise<UCardOrder> {
  const { requireCurrent, beforeCreate, validatePaymentOption, onPersisted } = operations;
  /** Whoever left meanwhile must not set off the next step. */
  const step = async <Result>(work: Promise<Result> | undefined): Promise<Result | undefined> => {
    const result = await work;
    requireCurrent();
    return result;
  };
  requireCurrent();
  const kept = await step(operations.read());
  const request = kept ?? build();
  if (!kept) {
    beforeCreate?.(request);
    await step(operations.save(request));
  }
  onPersisted(request);

  const known = await step(operations.lookup(request.requestId));
  if (kept && !known) {
    try {
      beforeCreate?.(request);
    } catch (refusal) {
      // It would be refused for ever, and stand in the way of everything else.
      await step(operations.discard());
      throw refusal;
    }
  }
  let order = known;
  if (!order) {
    try {
      order = await operations.create(request);
    } catch (failure) {
      requireCurrent();
      const other = await step(operations.recoverRejected?.(failure));
      if (other) return other;
      await operations.reject?.(failure);
      throw failure;
    }
    requireCurrent();
  }
  const isAnswer =
    matches(request, order) && validatePaymentOption?.(request, order, !known) !== false;
  if (!isAnswer) throw new Error('UCARD_REQUEST_CONFLICT');
  return order;
}

function required<Input>(input: Input | undefined): Input {
  if (!input) throw new Error('UCARD_ORIGINAL_REQUIRED');
  return input;
}
