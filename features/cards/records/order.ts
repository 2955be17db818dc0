import type { Address, Hex } from 'viem';
import { address } from './address';
import { agreement, type UCardAgreement } from './agreement';
import {
  cardFinish,
  cardType,
  supportsUCardCustomization,
  type UCardFinish,
  type UCardType,
} from './cardValues';
import { parseDesign, type UCardDesign } from './design';
import { chainId, paymentOption, type UCardPaymentOption } from './paymentOptions';
import {
  amount,
  bool,
  id,
  integer,
  invalid,
  items,
  oneOf,
  orNull,
  record,
  string,
  time,
  txHash,
} from './values';

export type UCardOrderStatus =
  | 'pending_payment'
  /** The service knows the payment's hash. */
  | 'payment_submitted'
  | 'reserved'
  | 'closed'
  /** The service holds the payment for review. */
  | 'payment_review';

/** How a paid order is to be paid, fixed when it was made. */
export interface UCardPaymentSnapshot extends Omit<UCardPaymentOption, 'id'> {
  paymentOptionId: UCardPaymentOption['id'];
  /** The only address that may pay. */
  payerAddress: Address;
  /** In whole tokens. */
  amount: string;
  reference: string;
}

interface UCardOrderBase {
  orderNo: string;
  /** What the app called the request that made the order. */
  requestId: string;
  cardType: UCardType;
  cardFinish: UCardFinish | null;
  /** This and the design are there when the service knows of designs. */
  designEditable?: boolean;
  design?: UCardDesign | null;
  status: UCardOrderStatus;
  amount: string;
  originalAmount: string;
  discountRate: string;
  customName: string;
  customizationReserved: boolean;
  paymentReview: boolean;
  /** The one that was accepted with the order. */
  agreement: UCardAgreement;
  /** The end of the time for paying. */
  expiresAt: string;
  createdAt: string;
  reservedAt: string | null;
  /** The transaction that the app has named as the payment. */
  txHash: Hex | null;
  /** The transaction that has settled the order. */
  confirmedTxHash: Hex | null;
  /** Of the answer. */
  serverTime: string;
}

export interface UCardPaidOrder extends UCardOrderBase {
  receiptType: 'paid_reservation';
  paymentSnapshot: UCardPaymentSnapshot;
}

export interface UCardFreeOrder extends UCardOrderBase {
  receiptType: 'free_reservation';
  paymentSnapshot: null;
}

export type UCardOrder = UCardPaidOrder | UCardFreeOrder;

export interface UCardOrderPage {
  items: UCardOrder[];
  nextPage: number | null;
  serverTime: string;
}

const orderStatus = oneOf<UCardOrderStatus>([
  'pending_payment',
  'payment_submitted',
  'reserved',
  'closed',
  'payment_review',
]);
const receiptType = oneOf<UCardOrder['receiptType']>(['paid_reservation', 'free_reservation']);

export function parseOrder(value: unknown): UCardOrder {
  const sent = record(value);
  const type = cardType(sent.cardType);
  const finish = sent.cardFinish === undefined ? null : orNull(sent.cardFinish, cardFinish);
  const status = orderStatus(sent.status);
  const order: UCardOrderBase = {
    orderNo: id(sent.orderNo),
    requestId: id(sent.requestId),
    cardType: type,
    cardFinish: finish,
    ...parseDesignBlock(sent, { cardType: type, cardFinish: finish, status }),
    status,
    amount: amount(sent.amount),
    originalAmount: amount(sent.originalAmount),
    discountRate: amount(sent.discountRate),
    customName: string(sent.customName, 100),
    customizationReserved: bool(sent.customizationReserved),
    paymentReview: bool(sent.paymentReview),
    agreement: agreement(sent.agreement),
    expiresAt: time(sent.expiresAt),
    createdAt: time(sent.createdAt),
    reservedAt: orNull(sent.reservedAt, time),
    txHash: orNull(sent.txHash, txHash),
    confirmedTxHash: orNull(sent.confirmedTxHash, txHash),
    serverTime: time(sent.serverTime),
  };
  if (receiptType(sent.receiptType) === 'paid_reservation') {
    const paymentSnapshot = parsePaymentSnapshot(sent.paymentSnapshot);
    return { ...order, receiptType: 'paid_reservation', paymentSnapshot };
  }
  if (sent.paymentSnapshot !== null || !isFreeReservation(order)) invalid();
  return { ...order, receiptType: 'free_reservation', paymentSnapshot: null };
}

export function parseOrderPage(value: unknown): UCardOrderPage {
  const sent = record(value);
  return {
    items: items(sent.items, parseOrder),
    nextPage: orNull(sent.nextPage, integer),
    serverTime: time(sent.serverTime),
  };
}

/** Only a reserved card can be designed, and what is confirmed stays as it is. */
function parseDesignBlock(
  sent: Record<string, unknown>,
  order: Pick<UCardOrderBase, 'cardType' | 'cardFinish' | 'status'>,
): Pick<UCardOrderBase, 'designEditable' | 'design'> {
  if (sent.designEditable === undefined && sent.design === undefined) return {};
  const isEditable = bool(sent.designEditable);
  const design = orNull(sent.design, parseDesign);
  const isSound =
    (order.status === 'reserved' || (!isEditable && !design)) &&
    (!design || (!isEditable && design.cardFinish === order.cardFinish));
  if (!isSound) invalid();
  return { designEditable: isEditable && supportsUCardCustomization(order.cardType), design };
}

function isFreeReservation(order: UCardOrderBase): boolean {
  const isZero = (text: string) => /^0(\.0+)?$/.test(text);
  return (
    order.cardType === 'virtual' &&
    order.status === 'reserved' &&
    isZero(order.amount) &&
    isZero(order.discountRate) &&
    order.txHash === null &&
    order.confirmedTxHash === null &&
    !order.paymentReview &&
    order.reservedAt !== null
  );
}

/**
 * Services that know only USDT name neither asset nor option. The fields keep their order: two
 * snapshots of the same terms have the same JSON text.
 */
function parsePaymentSnapshot(value: unknown): UCardPaymentSnapshot {
  const sent = record(value);
  if ((sent.asset === undefined) !== (sent.paymentOptionId === undefined)) invalid();
  const asset = sent.asset ?? 'USDT';
  const optionId = sent.paymentOptionId ?? `${chainId(sent.chainId)}:${asset}`;
  const {
    id: paymentOptionId,
    asset: paidAsset,
    ...terms
  } = paymentOption({
    ...sent,
    asset,
    id: optionId,
  });
  return {
    ...terms,
    asset: paidAsset,
    paymentOptionId,
    payerAddress: address(sent.payerAddress),
    amount: amount(sent.amount),
    reference: string(sent.reference, 256),
  };
}
