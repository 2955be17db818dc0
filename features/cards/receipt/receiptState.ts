import { isSameHex } from '@/wallet/evm/isSameHex';
import type { PaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { UCardController } from '../controller/ucardController';
import type { UCardOrder, UCardPaidOrder } from '../records/order';
import {
  canPayUCard,
  canStartAnotherUCard,
  type UCardOrderState,
  ucardOrderState,
} from '../records/orderRules';

export interface ReceiptPartProps {
  controller: UCardController;
  order: UCardOrder;
  receipt: ReceiptState;
  callbacks: ReceiptCallbacks;
}

export interface ReceiptCallbacks {
  /** Reads the agreement that was accepted with the order. */
  onTerms: () => void;
  onAppearance: () => void;
  /** Withdraws the design that is under review. */
  onCancelDesign: () => void;
  onPreview: (orderNo: string) => void;
  /** Pays, on the order's network or on another one. */
  onChangeNetwork: () => void;
  onChooseWallet: () => void;
  onBrowse: () => void;
  onViewCards: () => void;
}

interface Surroundings
  extends Pick<
    UCardController,
    'selectedAddress' | 'signatureState' | 'networkChange' | 'paymentStanding'
  > {
  /** The payment is on its way to the node right now. */
  isBeingSent: boolean;
}

export interface ReceiptState {
  state: UCardOrderState;
  isEnded: boolean;
  /** Null for a free card. */
  paid: UCardPaidOrder | null;
  payment: PaymentStanding | 'beingSent';
  /** The order can be paid now, by this wallet or only by another one. */
  payable: 'here' | 'elsewhere' | null;
  mayStartAnother: boolean;
  /** What became of a payment can still change, and this device may know of one. */
  isRecoverable: boolean;
  /** Looking at the service again isn't what the holder came for. */
  isCheckQuiet: boolean;
}

/** `serverNow` is the service's time in milliseconds; without it nothing can be paid. */
export function readReceiptState(
  order: UCardOrder,
  { selectedAddress, signatureState, networkChange, paymentStanding, isBeingSent }: Surroundings,
  serverNow: number | undefined,
): ReceiptState {
  const state = ucardOrderState(order, serverNow);
  const paid = order.receiptType === 'paid_reservation' ? order : null;
  const isPayable =
    serverNow !== undefined &&
    canPayUCard(order, serverNow) &&
    !isBeingSent &&
    signatureState === 'none' &&
    !networkChange;
  const isPayer = isSameHex(paid?.paymentSnapshot.payerAddress, selectedAddress);
  const payable = isPayable ? (isPayer ? 'here' : 'elsewhere') : null;
  const mayStartAnother =
    canStartAnotherUCard(order, signatureState) && !networkChange && !isBeingSent;
  const payment = isBeingSent ? 'beingSent' : paymentStanding;
  return {
    state,
    isEnded: state === 'closed' || state === 'payment_expired',
    paid,
    payment,
    payable,
    mayStartAnother,
    isRecoverable:
      paid !== null &&
      state !== 'reserved' &&
      state !== 'payment_review' &&
      payment !== 'beingSent' &&
      payment !== 'overtaken',
    isCheckQuiet:
      payable !== null ||
      state === 'reserved' ||
      networkChange !== null ||
      (mayStartAnother && state === 'closed'),
  };
}
