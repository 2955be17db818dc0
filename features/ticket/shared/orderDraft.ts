import type { TicketOrderType, TicketSide } from './orderRecords';

/** What the order form edits: texts as they were typed. */
export interface TicketOrderDraft {
  side: TicketSide;
  type: TicketOrderType;
  price: string;
  quantity: string;
}

/** In the order in which they are looked for. */
export type TicketOrderIssue =
  | 'invalidPrice'
  | 'invalidQuantity'
  | 'marketUnavailable'
  | 'outsideBand'
  | 'marketClosed'
  | 'balanceUnavailable'
  | 'insufficientBalance'
  | 'agreementUnavailable'
  | 'agreementRequired';

/** Figures are decimal strings; null where they can't be told. */
export interface TicketOrderAnalysis {
  price: string | null;
  quantity: string | null;
  maxQuantity: string | null;
  notional: string | null;
  fee: string | null;
  total: string | null;
  /** The most that a buy may cost. */
  budget: string | null;
  /** The first thing that keeps the order back. */
  issue: TicketOrderIssue | null;
  canReview: boolean;
}

/** An order as it was reviewed. */
export interface TicketOrderParameters {
  side: TicketSide;
  type: TicketOrderType;
  /** Null for a market order. */
  price: string | null;
  quantity: string;
  /** The budget of a market buy. */
  maxPay: string | null;
  agreementVersion: string;
  agreementRef: string | null;
}

/** An order request as it is kept until its outcome is known. The fields are stored in this order. */
export interface TicketOrderIntent {
  version: 1;
  /** The server makes at most one order of it, however often it is sent. */
  requestId: string;
  side: TicketSide;
  type: TicketOrderType;
  price: string | null;
  maxPay: string | null;
  quantity: string;
  agreementVersion: string;
  agreementRef: string | null;
  /** The user gave the request up. */
  closing: boolean;
}
