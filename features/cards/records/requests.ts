import {
  cardFinish,
  cardType,
  locale,
  type UCardFinish,
  type UCardLocale,
  type UCardType,
} from './cardValues';
import { paymentOptionId, type UCardChainId, type UCardPaymentOptionId } from './paymentOptions';
import { id, optional, record, string } from './values';

/** What a holder picks to pay with; an old service knows chains only. */
export interface UCardPaymentSelection {
  chainId: UCardChainId;
  paymentOptionId?: UCardPaymentOptionId;
}

/** Claims the free card. */
export interface UCardFreeRequest {
  /** The service finds what became of the request by it. */
  requestId: string;
  cardFinish?: UCardFinish;
  customName: string;
  agreementRef: string;
  locale: UCardLocale;
}

/** Reserves a card that is paid for. */
export interface UCardPaidRequest extends UCardFreeRequest, UCardPaymentSelection {
  cardType: UCardType;
  referralCode: string;
}

/** Has an unpaid order replaced by one that is paid in another way. */
export interface UCardNetworkRequest extends UCardPaymentSelection {
  requestId: string;
  orderNo: string;
}

export type NewUCardFreeRequest = Omit<UCardFreeRequest, 'requestId'>;
export type NewUCardPaidRequest = Omit<UCardPaidRequest, 'requestId'>;

export function parseFreeRequest(value: unknown): UCardFreeRequest {
  const sent = record(value);
  return {
    requestId: id(sent.requestId),
    ...(sent.cardFinish != null && { cardFinish: cardFinish(sent.cardFinish) }),
    customName: string(sent.customName, 100),
    agreementRef: string(sent.agreementRef, 128),
    locale: locale(sent.locale),
  };
}

export function parsePaidRequest(value: unknown): UCardPaidRequest {
  const sent = record(value);
  const chain = storedChainId(sent.chainId);
  return {
    ...parseFreeRequest(sent),
    cardType: cardType(sent.cardType),
    chainId: chain,
    referralCode: string(sent.referralCode, 100),
    paymentOptionId: optional(sent.paymentOptionId, paymentOptionId),
  };
}

export function parseNetworkRequest(value: unknown): UCardNetworkRequest {
  const sent = record(value);
  const chain = storedChainId(sent.chainId);
  return {
    requestId: id(sent.requestId),
    orderNo: id(sent.orderNo),
    chainId: chain,
    paymentOptionId: optional(sent.paymentOptionId, paymentOptionId),
  };
}

/** A chain that the app has never offered can only come from damaged storage. */
function storedChainId(value: unknown): UCardChainId {
  const text = string(value, 3);
  if (text !== '1' && text !== '56') throw new Error('UCARD_STORAGE_INVALID');
  return text;
}
