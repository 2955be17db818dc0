import { isSameHex } from '@/wallet/evm/isSameHex';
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

type Surroundings = Pick<UCardController, 'selectedAddress' | 'signatureState' | 'networkChange'>;

export interface ReceiptState {
  state: UCardOrderState;
  isEnded: boolean;
  /** Null for a free card. */
  paid: UCardPaidOrder | null;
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
  { selectedAddress, signatureState, networkChange }: Surroundings,
  serverNow: number | undefined,
): ReceiptState {
  const state = ucardOrderState(order, serverNow);
  const paid = order.receiptType === 'paid_reservation' ? order : null;
  const isPayable =
    serverNow !== undefined &&
    canPayUCard(order, serverNow) &&
    signatureState === 'none' &&
    !networkChange;
  const isPayer = isSameHex(paid?.paymentSnapshot.payerAddress, selectedAddress);
  const payable = isPayable ? (isPayer ? 'here' : 'elsewhere') : null;
  const mayStartAnother = canStartAnotherUCard(order, signatureState) && !networkChange;
  return {
    state,
    isEnded: state === 'closed' || state === 'payment_expired',
    paid,
    payable,
    mayStartAnother,
    isRecoverable: paid !== null && state !== 'reserved' && state !== 'payment_review',
    isCheckQuiet:
      payable !== null ||
      state === 'reserved' ||
      networkChange !== null ||
      (mayStartAnother && state === 'closed'),
  };
}
