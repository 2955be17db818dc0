/*
 * Reads from the config which agreement and card fit the holder's choice, and whether a
 * reservation can go ahead. It is plain calculation without state, so callers can run it in each
 * render.
 */
import type { UCardController } from '../controller/ucardController';
import type { UCardAgreement } from '../records/agreement';
import type { UCardLocale, UCardType } from '../records/cardValues';
import type { UCardCardOffer } from '../records/config';

/** "free" is the one virtual card of early supporters. */
export type ReservationPath = 'paid' | 'free';

export interface ReservationOffer {
  /** In the holder's language: nobody can accept what they can't read. */
  agreement: UCardAgreement | undefined;
  card: UCardCardOffer | undefined;
  canReserve: boolean;
}

export function readReservationOffer(
  { config, eligibility, loading }: Pick<UCardController, 'config' | 'eligibility' | 'loading'>,
  wanted: { cardType: UCardType; path: ReservationPath; locale: UCardLocale },
): ReservationOffer {
  // The language has to match exactly. There is no fallback to another one, and without an
  // agreement `canReserve` is false.
  const agreement = config?.agreements.find(({ locale }) => locale === wanted.locale);
  const card = config?.cards.find(({ type }) => type === wanted.cardType);
  // No quota means no limit, while a quota with `remaining` null counts as used up, just like 0.
  const isLeft = !card?.launchQuota || Boolean(card.launchQuota.remaining);
  const isOpen = !loading && config?.enabled === true && isLeft && agreement !== undefined;
  const isSold =
    config?.salesOpen === true && card?.available === true && config.paymentOptions.length > 0;
  // The free path doesn't look at `salesOpen`, availability or payment options.
  const isGiven = eligibility?.status === 'eligible' && eligibility.claimOpen;
  return {
    agreement,
    card,
    canReserve: isOpen && (wanted.path === 'free' ? isGiven : isSold),
  };
}

/** "USDT / USDC". */
export function paymentAssetsLabel(config: UCardController['config']): string {
  const assets = config?.paymentOptions.map(({ asset }) => asset) ?? [];
  // USDT on two chains and USDC on one give "USDT / USDC": the set drops repeats and keeps the
  // first order.
  return [...new Set(assets)].join(' / ');
}
