import { analyzeTicketOrder } from '../market/analyzeTicketOrder';
import type {
  TicketOrderAnalysis,
  TicketOrderDraft,
  TicketOrderParameters,
} from '../shared/orderDraft';
import type { TicketAgreement } from '../shared/orderRecords';
import type { TicketSnapshot } from '../ticketSnapshot';
import { ticketOrderBudgetAllows } from './orderIntent';

/** What an order is held against. */
export interface TicketOrderConditions {
  /** Absent while the market is off or failed. */
  market?: TicketSnapshot;
  /** What the account can spend; null while that isn't known. */
  usdtAvailable: string | null;
  t1Available: string | null;
  /** The agreement in force. */
  agreement?: TicketAgreement;
}

/** The figures of an order that is being typed; it is about the agreement in force. */
export function estimateOrder(
  draft: TicketOrderDraft,
  conditions: TicketOrderConditions,
  agreementRef: string | null = conditions.agreement?.ref ?? null,
): TicketOrderAnalysis {
  const { agreement, market, usdtAvailable, t1Available } = conditions;
  return analyzeTicketOrder({
    draft,
    market,
    usdtAvailable,
    t1Available,
    agreementVersion: agreement?.ref ?? null,
    acceptedAgreementVersion: agreementRef,
  });
}

/** What an order that was reviewed earlier comes to now. */
export function estimateReviewed(
  { side, type, price, quantity, agreementRef }: TicketOrderParameters,
  conditions: TicketOrderConditions,
): TicketOrderAnalysis {
  return estimateOrder({ side, type, price: price ?? '', quantity }, conditions, agreementRef);
}

/** Whether an order may go out now as it was reviewed. */
export function isOrderAllowed(
  order: TicketOrderParameters,
  conditions: TicketOrderConditions,
): boolean {
  const { canReview, budget } = estimateReviewed(order, conditions);
  return canReview && ticketOrderBudgetAllows(order, budget);
}

/** The order that a complete draft stands for, in exact figures; null while it is incomplete. */
export function toOrderParameters(
  { side, type }: TicketOrderDraft,
  { canReview, price, quantity, budget }: TicketOrderAnalysis,
  agreement: TicketAgreement | undefined,
): TicketOrderParameters | null {
  if (!canReview || !agreement || quantity === null) return null;
  return {
    side,
    type,
    price: type === 'limit' ? price : null,
    quantity,
    maxPay: type === 'market' && side === 'buy' ? budget : null,
    agreementVersion: agreement.version,
    agreementRef: agreement.ref,
  };
}
