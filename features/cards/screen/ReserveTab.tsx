/*
 * Draws the choosing stage of a reservation, from a pending request down to the button that starts
 * a paid one. The chosen card type is kept in page.reservation: CardTypes writes it there, so
 * startReservation is told only 'paid' or 'free'. The supporter benefit leads to the same method
 * by its own button. Both ways are closed while the controller is busy or loading, or while funds
 * has no session.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import type { UCardController } from '../controller/ucardController';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import { DiscountCountdown } from './DiscountCountdown';
import { PendingRequest } from './PendingRequest';
import { paymentAssetsLabel } from './reservationOffer';
import { SupporterBenefit, type SupporterStatus } from './SupporterBenefit';
import { UCardTypeOption } from './UCardTypeOption';
import type { Reservation } from './useReservation';
import type { UCardPage } from './useUCardPage';

interface ReserveTabProps {
  funds: TicketFundsController;
  controller: UCardController;
  page: UCardPage;
}

/** What can be reserved. */
export function ReserveTab({ funds, controller, page }: ReserveTabProps) {
  const t = useT();
  // Loading holds back the start button but not the card types, which look at busy alone.
  const isIdle = !controller.busy && !controller.loading;
  return (
    <Box className="gap-[20px]">
      <PendingRequest funds={funds} controller={controller} onRecover={page.recoverRequest} />
      <Benefit funds={funds} controller={controller} page={page} />
      <UCardSectionTitle title={t('ucard.chooseCard')} />
      <CardTypes controller={controller} reservation={page.reservation} />
      <DiscountCountdown controller={controller} />
      <GradientButton
        text={t('ucard.start')}
        disabled={!isIdle || !funds.session}
        onPress={() => void page.startReservation('paid')}
      />
    </Box>
  );
}

interface CardTypesProps {
  controller: UCardController;
  reservation: Reservation;
}

export function CardTypes({ controller, reservation }: CardTypesProps) {
  // While there is no config, the radio group is drawn empty.
  const { config, busy } = controller;
  return (
    <Box accessibilityRole="radiogroup" className="flex-row flex-wrap gap-[12px]">
      {config?.cards.map((offer) => (
        <UCardTypeOption
          key={offer.type}
          offer={offer}
          paymentAssets={paymentAssetsLabel(config)}
          selected={offer.type === reservation.cardType}
          busy={busy}
          onPress={() => reservation.setCardType(offer.type)}
        />
      ))}
    </Box>
  );
}

function Benefit({ funds, controller, page }: ReserveTabProps) {
  const { eligibility, busy, loading } = controller;
  // A missing eligibility is treated like 'ineligible', so nothing appears before the answer is
  // known.
  if (!eligibility || eligibility.status === 'ineligible') return null;
  const status: SupporterStatus =
    eligibility.status === 'pending_review' ? 'review' : eligibility.status;
  // A closed claim stops only those who are still eligible. With 'claimed' and claimOpen false the
  // button keeps working, since it merely views the benefit.
  const isClosed = status === 'eligible' && !eligibility.claimOpen;
  // The owner key joins the base URL and the user id as a JSON array, so equal ids on two servers
  // give different keys. Without a session the id becomes null in it.
  return (
    <SupporterBenefit
      owner={JSON.stringify([funds.baseUrl, funds.session?.userId])}
      status={status}
      blocked={busy || loading || !funds.session || isClosed}
      onSelect={() =>
        void (status === 'claimed' ? page.viewBenefit() : page.startReservation('free'))
      }
    />
  );
}
