import type { Address, Hex } from 'viem';

export const boxPurchaseStatuses = [
  'awaiting_payment',
  'preflight_ready',
  'payment_submitted',
  'pending_payment',
  'payment_review',
  'refunded',
  'completed',
  'failed',
] as const;
export const BOX_PURCHASE_CHANNELS = ['app', 'dapp'] as const;
export const BOX_PRODUCT_TYPES = ['BOX', 'TICKET', 'PREORDER'] as const;
export const BOX_PAYMENT_ASSETS = ['USDT', 'QUV', 'JYX_GRANT'] as const;

export type BoxPurchaseStatus = (typeof boxPurchaseStatuses)[number];

/** How an order must be paid, as the service fixed it when it made the order. */
export interface BoxPaymentSnapshot {
  /** A decimal text. */
  chainId: string;
  tokenAddress: Address;
  tokenDecimals: number;
  payerAddress: Address;
}

/** One order of the box sale. Amounts and times are texts as the service sent them. */
export interface BoxPurchase {
  orderNo: string;
  /** Only orders of the app's own checkout have one. */
  requestId: string | null;
  status: BoxPurchaseStatus;
  paymentSnapshot: BoxPaymentSnapshot | null;
  paidAt: string | null;
  paymentVerifiedAt: string | null;
  /** Until then the units are kept for the buyer. */
  reservationExpiresAt: string | null;
  txHash: Hex | null;
  channel: (typeof BOX_PURCHASE_CHANNELS)[number];
  productType: (typeof BOX_PRODUCT_TYPES)[number];
  paymentAsset: (typeof BOX_PAYMENT_ASSETS)[number];
  quantity: number;
  ticketCount: number;
  paymentAmount: string;
  ptsTotal: string;
  createdAt: string;
  receiverAddress: Address | null;
}

export const BOX_PURCHASE_VIEWS = ['all', 'current', 'history'] as const;

/** "current" holds the orders that something may still happen to, "history" the others. */
export type BoxPurchaseView = (typeof BOX_PURCHASE_VIEWS)[number];

export interface BoxPurchasePage {
  page: number;
  items: BoxPurchase[];
  nextPage: number | null;
  total: number;
  serverTime: string;
}

const UNSIGNED: readonly BoxPurchaseStatus[] = ['awaiting_payment', 'preflight_ready'];
const BOUND: readonly BoxPurchaseStatus[] = ['payment_submitted', 'pending_payment'];
const TERMINAL: readonly BoxPurchaseStatus[] = ['completed', 'failed', 'refunded'];

export function isUnsignedStatus(status: BoxPurchaseStatus): boolean {
  return UNSIGNED.includes(status);
}

/** The service knows of no payment yet. */
export function isUnsignedPurchase({ status, txHash }: BoxPurchase): boolean {
  return txHash === null && isUnsignedStatus(status);
}

/** The service waits for the payment whose hash it knows: that one may be sent. */
export function isBoundPurchase({ status, txHash }: BoxPurchase): boolean {
  return txHash !== null && BOUND.includes(status);
}

/** Neither paid, nor examined, nor over: a payment for it may have to be sent. */
export function awaitsPayment({ status }: BoxPurchase): boolean {
  return isUnsignedStatus(status) || BOUND.includes(status);
}

/** Nothing more happens to the order. */
export function isTerminalPurchase({ status }: BoxPurchase): boolean {
  return TERMINAL.includes(status);
}
