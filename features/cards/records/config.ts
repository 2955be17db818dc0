import { agreement, type UCardAgreement } from './agreement';
import { cardType, type UCardType } from './cardValues';
import { chain, paymentOption, type UCardChain, type UCardPaymentOption } from './paymentOptions';
import {
  amount,
  bool,
  integer,
  invalid,
  items,
  oneOf,
  optional,
  orNull,
  record,
  string,
  time,
} from './values';

export interface UCardLaunchQuota {
  total: number;
  /** Null when the service doesn't tell. */
  remaining: number | null;
}

export interface UCardCardOffer {
  type: UCardType;
  price: string;
  originalPrice: string;
  available: boolean;
  launchQuota?: UCardLaunchQuota;
}

export interface UCardConfig {
  enabled: boolean;
  salesOpen: boolean;
  reason: string;
  serverTime: string;
  /**
   * Null for a missing or empty value. Start and end are read separately, so one can be set
   * without the other.
   */
  discountStartAt: string | null;
  discountEndAt: string | null;
  cards: UCardCardOffer[];
  chains: UCardChain[];
  paymentOptions: UCardPaymentOption[];
  /** False where the options were derived from the chains: such a service knows no option ids. */
  paymentOptionsSupported: boolean;
  cardDesignSupported: boolean;
  cardDesignReviewSupported: boolean;
  cardDesignSignatureSupported: boolean;
  /**
   * Null when the service doesn't say, which stays distinct from an explicit false.
   */
  freeReservationOpen: boolean | null;
  reservationDeviceProofRequired?: boolean;
  customization: {
    total: number;
    remaining: number | null;
    availability: 'available' | 'full' | 'unavailable';
    maxLength: number;
  };
  verification: { sms: boolean; email: boolean };
  agreements: UCardAgreement[];
  /** A fraction. */
  commissionRate: string;
  commissionCreditEnabled: boolean;
}

const customizationAvailability = oneOf<UCardConfig['customization']['availability']>([
  'available',
  'full',
  'unavailable',
]);

/** What is on sale, and how it can be paid. */
export function parseConfig(value: unknown): UCardConfig {
  const sent = record(value);
  // Taken out first so that the key can be left off the result when it wasn't sent, instead of
  // being present as undefined.
  const { reservationDeviceProofRequired } = sent;
  const verification = record(sent.verification);
  const chains = items(sent.chains, chain);
  return {
    enabled: bool(sent.enabled),
    salesOpen: bool(sent.salesOpen),
    reason: string(sent.reason),
    serverTime: time(sent.serverTime),
    discountStartAt: sent.discountStartAt ? time(sent.discountStartAt) : null,
    discountEndAt: sent.discountEndAt ? time(sent.discountEndAt) : null,
    cards: items(sent.cards, parseOffer),
    chains,
    paymentOptions: parsePaymentOptions(sent.paymentOptions, chains),
    paymentOptionsSupported: sent.paymentOptions !== undefined,
    cardDesignSupported: optional(sent.cardDesignSupported, bool) ?? false,
    cardDesignReviewSupported: optional(sent.cardDesignReviewSupported, bool) ?? false,
    cardDesignSignatureSupported: optional(sent.cardDesignSignatureSupported, bool) ?? false,
    freeReservationOpen: optional(sent.freeReservationOpen, bool) ?? null,
    ...(reservationDeviceProofRequired !== undefined && {
      reservationDeviceProofRequired: bool(reservationDeviceProofRequired),
    }),
    customization: parseCustomization(sent.customization),
    verification: { sms: bool(verification.sms), email: bool(verification.email) },
    agreements: items(sent.agreements, agreement),
    commissionRate: amount(sent.commissionRate),
    commissionCreditEnabled: bool(sent.commissionCreditEnabled),
  };
}

function parsePaymentOptions(value: unknown, chains: UCardChain[]): UCardPaymentOption[] {
  // A chain with chainId 1 gives the option id "1:USDT". Derived options then go through the same
  // parser as sent ones.
  const derived = chains.map((sent) => ({ ...sent, id: `${sent.chainId}:USDT`, asset: 'USDT' }));
  const options = items(value === undefined ? derived : value, paymentOption);
  // Ids a, b, a make a set of 2 against a length of 3, so the list is refused. Two chains with the
  // same chainId fail here too when the options are derived.
  const isUnique = new Set(options.map((option) => option.id)).size === options.length;
  return isUnique ? options : invalid();
}

function parseOffer(value: unknown): UCardCardOffer {
  const sent = record(value);
  const available = bool(sent.available);
  const launchQuota = optional(sent.launchQuota, parseLaunchQuota);
  // An available offer that names a quota must have some of it left. A remaining count of 0 is
  // refused, and so is null, although null is accepted while the offer is unavailable.
  if (available && launchQuota && !launchQuota.remaining) invalid();
  return {
    type: cardType(sent.type),
    price: amount(sent.price),
    originalPrice: amount(sent.originalPrice),
    available,
    ...(launchQuota && { launchQuota }),
  };
}

function parseLaunchQuota(value: unknown): UCardLaunchQuota {
  const sent = record(value);
  // A total of 0 is falsy and therefore refused, so a quota that exists has at least one card.
  const total = integer(sent.total) || invalid();
  // The total is the upper bound for what is left: with a total of 100, 101 remaining is refused.
  return { total, remaining: orNull(sent.remaining, (left) => integer(left, total)) };
}

function parseCustomization(value: unknown): UCardConfig['customization'] {
  const sent = record(value);
  const remaining = orNull(sent.remaining, integer);
  // Null gives unavailable, 3 gives available and 0 gives full. This counts only when the service
  // sends no availability; a sent one wins, even if the count suggests another.
  const derived = remaining === null ? 'unavailable' : remaining > 0 ? 'available' : 'full';
  return {
    total: integer(sent.total),
    remaining,
    availability: optional(sent.availability, customizationAvailability) ?? derived,
    maxLength: integer(sent.maxLength, 100),
  };
}
