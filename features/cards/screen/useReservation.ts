/*
 * Keeps the choices for a new card and the step the holder is at, and joins them with the offer
 * that `readReservationOffer` finds for them. Acceptance of the agreement is stored as the text of
 * the accepted terms, so it holds only while the current terms read the same.
 */
import { useState } from 'react';
import type { UCardController } from '../controller/ucardController';
import {
  supportsUCardCustomization,
  UCARD_STANDARD_FINISH,
  type UCardFinish,
  type UCardLocale,
  type UCardType,
} from '../records/cardValues';
import { type ReservationPath, readReservationOffer } from './reservationOffer';

export type ReservationStep = 'choose' | 'identity' | 'confirm';

/** What the holder has filled in for a new card. */
export function useReservation(controller: UCardController, locale: UCardLocale) {
  const [step, setStep] = useState<ReservationStep>('choose');
  const [path, setPath] = useState<ReservationPath>('paid');
  const [cardType, setCardType] = useState<UCardType>('virtual');
  // Survives a change to a card type without customization. The returned `finish` is the standard
  // one meanwhile, and the choice comes back with the type.
  const [chosenFinish, setFinish] = useState<UCardFinish>(UCARD_STANDARD_FINISH);
  const [referralCode, setReferralCode] = useState('');
  const offer = readReservationOffer(controller, { cardType, path, locale });

  // An agreement is accepted for the card and the price that stood beside it, and for no other.
  const terms = JSON.stringify([offer.agreement?.ref, locale, cardType, path, offer.card?.price]);
  const [acceptedTerms, setAcceptedTerms] = useState<string | null>(null);
  // Setting state while rendering makes React render again at once, and the null check ends the
  // loop. Clearing also means that a price going from 10 to 12 and back to 10 needs a new
  // acceptance.
  if (acceptedTerms !== null && acceptedTerms !== terms) setAcceptedTerms(null);

  return {
    ...offer,
    step,
    path,
    cardType,
    finish: supportsUCardCustomization(cardType) ? chosenFinish : UCARD_STANDARD_FINISH,
    referralCode,
    isAccepted: acceptedTerms === terms,
    setCardType,
    setFinish,
    setReferralCode,
    accept: (isAccepted: boolean) => setAcceptedTerms(isAccepted ? terms : null),
    begin: (kind: ReservationPath) => {
      setPath(kind);
      // Only the free path fixes the card type; the paid one keeps what was chosen before.
      if (kind === 'free') setCardType('virtual');
      setReferralCode('');
      setStep('identity');
    },
    confirmIdentity: () => setStep('confirm'),
    goBack: () => {
      setAcceptedTerms(null);
      // One step at a time: "confirm" leads to "identity", and the other two lead to "choose".
      setStep(step === 'confirm' ? 'identity' : 'choose');
    },
    leave: () => {
      setAcceptedTerms(null);
      setStep('choose');
    },
  };
}

export type Reservation = ReturnType<typeof useReservation>;
