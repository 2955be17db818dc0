/*
 * Turns an order into the plain record that clients get, with times as text and prices as decimal
 * strings. toCardRecord fills in the order itself and leaves the design and the payment terms to
 * two helpers. For an old service the newer keys are left out altogether and not set to null. The
 * order is read and not changed.
 */
import { getAddress } from 'viem';
import { toTicketTime } from '../ticket/ticketTime';
import type { CardOrder } from './CardOrders';
import { CARD_TYPES } from './cardTerms';

/** An order as the service tells it; an old one says nothing of options and designs. */
export function toCardRecord(order: CardOrder, now: number, isOld: boolean) {
  const { option, cardType, status, txHash, design } = order;
  // The price comes from the card type because order.amount is in the token's smallest units. A
  // paid virtual card costs 10 instead of 20 and shows a rate of 0.5; a physical or a free one
  // shows 0.
  const { price, originalPrice } = CARD_TYPES[cardType];
  // The design and the confirmed hash appear in this state alone; before it, txHash is merely what
  // the holder has told.
  const isReserved = status === 'reserved';
  return {
    orderNo: order.number,
    requestId: order.requestId,
    cardType,
    cardFinish: design?.cardFinish ?? order.finish,
    ...(!isOld && {
      designEditable: isReserved && cardType === 'virtual' && !design,
      design: isReserved && design ? toDesignRecord(design) : null,
    }),
    status,
    amount: option ? price : '0',
    originalAmount: originalPrice,
    discountRate: option && price !== originalPrice ? '0.5' : '0',
    customName: '',
    customizationReserved: false,
    paymentReview: status === 'payment_review',
    agreement: order.agreement,
    expiresAt: toTicketTime(order.expiresAt),
    createdAt: toTicketTime(order.createdAt),
    reservedAt: order.reservedAt && toTicketTime(order.reservedAt),
    txHash,
    confirmedTxHash: isReserved ? txHash : null,
    serverTime: toTicketTime(now),
    receiptType: option ? 'paid_reservation' : 'free_reservation',
    paymentSnapshot: option && toSnapshot(order, isOld),
  };
}

function toDesignRecord({
  confirmedAt,
  cardFinish,
  nickname,
  pictures,
}: NonNullable<CardOrder['design']>) {
  // Tells whether there are pictures without sending them.
  return {
    cardFinish,
    nickname,
    hasBackground: pictures.background !== undefined,
    hasSignature: pictures.signature !== undefined,
    confirmedAt: toTicketTime(confirmedAt),
  };
}

function toSnapshot({ option, payer, cardType, number }: CardOrder, isOld: boolean) {
  if (!option) return null;
  // id and asset are taken out first so that an old service does not give them away through the
  // spread; a new one adds them back, the id as paymentOptionId.
  const { id, asset, ...terms } = option;
  return {
    ...terms,
    ...(!isOld && { paymentOptionId: id, asset }),
    payerAddress: getAddress(payer),
    amount: CARD_TYPES[cardType].price,
    reference: number,
  };
}
