import type { Network } from '@/config/network';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import type { PaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { PaymentShortfall } from '@/wallet/order-payments/ReservedPaymentFundingError';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import type { UCardDesignMediaKind } from '../api/designMedia';
import type { UCardDesignInput } from '../api/designRequests';
import type { UCardCodeAnswer } from '../api/holderRequests';
import type { UCardFinish, UCardLocale } from '../records/cardValues';
import type { UCardConfig } from '../records/config';
import type { UCardDesignReview } from '../records/design';
import type { UCardEligibility } from '../records/eligibility';
import type { UCardIdentity, UCardRegistrationForm } from '../records/identity';
import type { UCardOrder } from '../records/order';
import type { UCardSignatureState } from '../records/orderRules';
import type { UCardChainId, UCardPaymentOptionId } from '../records/paymentOptions';
import type { UCardReferrals } from '../records/referrals';
import type {
  NewUCardFreeRequest,
  NewUCardPaidRequest,
  UCardNetworkRequest,
} from '../records/requests';

/** A picture of the design: a data address, or what its last read failed with. */
export interface UCardDesignAsset {
  uri: string | null;
  error: Error | null;
}

export type UCardDesignMedia = Partial<Record<UCardDesignMediaKind, UCardDesignAsset>>;

/** The service's time at a moment of the monotonic clock; both in milliseconds. */
export interface UCardClock {
  server: number;
  observed: number;
}

/** What the card screen and its sheets show. */
export interface UCardView {
  /** Null until the first load. */
  config: UCardConfig | null;
  /** Null when it can't be read. */
  eligibility: UCardEligibility | null;
  /** Null before the holder has registered. */
  identity: UCardIdentity | null;
  /** In the order of the service. */
  orders: UCardOrder[];
  /** The one that the screen works on. */
  order: UCardOrder | null;
  referrals: UCardReferrals | null;
  /** Of the orders; null when there are no more. */
  nextPage: number | null;
  loading: boolean;
  /** Has been loaded once. */
  ready: boolean;
  /** An action is running. */
  busy: boolean;
  appearanceSaving: boolean;
  designSaving: boolean;
  /** A failure code; `ucardErrorKey` gives its text. */
  error: string | null;
  fundingIssue: PaymentShortfall | null;
  clock: UCardClock | null;
  /** Waits for the holder's word. */
  quote: ReservedPaymentQuote | null;
  credentialKind: PaymentAuthentication['kind'] | null;
  credentialOpen: boolean;
  /** A change of payment that the service hasn't settled yet. */
  networkChange: UCardNetworkRequest | null;
  /** A request is kept on this device, settled or not. */
  pendingRequest: boolean;
  /** The request that is kept is for the free card. */
  pendingFreeRequest: boolean;
  /** No order is known of the request that is kept: the service may never have got it. */
  isRequestUnfinished: boolean;
  /** Of the current order. */
  signatureState: UCardSignatureState;
  /** Of the payment that the current order waits for, if this device has signed it. */
  paymentStanding: PaymentStanding;
  designReview: UCardDesignReview | null;
  designReviewRefreshing: boolean;
  /** There is none to show, as it can't be read; one that was read before stays. */
  designReviewFailed: boolean;
  designReviewError: string | null;
  designMedia: UCardDesignMedia;
}

/**
 * What can be done. One at a time: while an action or a load runs, and while the screen isn't in
 * front, the others do nothing and give nothing. What goes wrong stands in `error`.
 */
export interface UCardActions {
  /** Without a request, finishes the one that is kept. */
  create: (request?: NewUCardPaidRequest) => Promise<UCardOrder | undefined>;
  /** Without a request, finishes the one that is kept. */
  claimFree: (request?: NewUCardFreeRequest) => Promise<UCardOrder | undefined>;
  /** Lets go of the current order and of kept requests. */
  newReservation: () => Promise<true | undefined>;
  pay: (order?: UCardOrder) => Promise<void>;
  /** Binds and sends a payment that is signed already. */
  resume: () => Promise<void>;
  changeNetwork: (
    chainId: UCardChainId,
    paymentOptionId?: UCardPaymentOptionId,
  ) => Promise<UCardOrder | undefined>;
  refresh: () => Promise<void>;
  register: (form: UCardRegistrationForm) => Promise<void>;
  /** Makes an order of a list the current one. */
  viewOrder: (order: UCardOrder) => Promise<boolean>;
  /** Makes the claimed free card the current one. */
  viewBenefit: () => Promise<boolean>;
  checkOrder: () => Promise<void>;
  moreOrders: () => Promise<void>;
  loadReferrals: (more?: boolean) => Promise<void>;
  /** Null when nothing was cancelled; `designReviewError` says why. */
  cancelDesignReview: (orderNo: string, revision: string) => Promise<UCardDesignReview | null>;
  /** Fails with a code. */
  confirmDesign: (design: UCardDesignInput) => Promise<void>;
  updateAppearance: (cardFinish: UCardFinish) => Promise<boolean>;

  /** May run beside an action; its failures are the caller's. */
  sendCode: (
    channel: 'email',
    destination: string,
    locale: UCardLocale,
  ) => Promise<UCardCodeAnswer>;
  /** These act at once. */
  switchWalletNetwork: (chainId: UCardChainId) => void;
  authorize: () => void;
  submitCredential: (credential: string) => void;
  cancelPayment: () => void;
  dismissError: () => void;
  reloadDesignReview: () => void;
  reloadDesignMedia: () => void;
}

export interface UCardController extends UCardView, UCardActions {
  selectedNetwork: Network | undefined;
  /** Of the selected account, in lower case. */
  selectedAddress: string;
  recovery: EvmSendRecovery;
}
