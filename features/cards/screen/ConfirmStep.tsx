/*
 * Lays out the last step of a reservation from the state in `page` and `controller`, and keeps
 * none of its own. The reservation's path decides what is shown: a paid one adds the card types
 * and the referral code, and its button opens the payment, while a free one is claimed at once.
 * Both need an accepted agreement before the button works. A paid request left unfinished takes
 * the button's place.
 */
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Palette from 'lucide-react-native/icons/palette';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardStill } from '../art/UCardStill';
import type { UCardController } from '../controller/ucardController';
import { UCardField } from '../kit/UCardField';
import { UCardGroup } from '../kit/UCardGroup';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardAgreement } from '../records/agreement';
import { PendingRequest } from './PendingRequest';
import { CardTypes } from './ReserveTab';
import type { UCardPage } from './useUCardPage';

/**
 * `funds` is needed only by `PendingRequest`. The callbacks leave it to the parent to open the
 * preview, the terms and the fees.
 */
interface ConfirmStepProps {
  funds: TicketFundsController;
  controller: UCardController;
  page: UCardPage;
  onPreview: () => void;
  onTerms: () => void;
  onFees: () => void;
}

/** The last look at a reservation before it is made. */
export function ConfirmStep(props: ConfirmStepProps) {
  const { funds, controller, page, onPreview, onTerms, onFees } = props;
  const t = useT();
  const { reservation } = page;
  // Any path other than 'paid' is treated as free, down to the button, which then calls
  // `claimFree`.
  const isPaid = reservation.path === 'paid';
  // While a request runs, `busy` keeps the loading button in place even if `pendingRequest` is
  // already set. The notice comes up only once nothing is running.
  const { busy, pendingRequest } = controller;
  // The referral code needs no tidying here: `recoverOrCreateUCardRequest` trims it and puts it in
  // upper case when it builds the paid request.
  return (
    <Box className="gap-[20px]">
      {isPaid ? <CardTypes controller={controller} reservation={reservation} /> : null}
      <UCardGroup>
        <Box className="w-full max-w-[260px] self-center" aria-hidden>
          <UCardStill
            compact
            finish={reservation.finish}
            physical={reservation.cardType === 'physical'}
          />
        </Box>
        <UCardTextAction icon={Palette} label={t('ucard.design.previewCard')} onPress={onPreview} />
      </UCardGroup>
      {isPaid ? (
        <UCardField
          label={t('ucard.fields.referralCode')}
          value={reservation.referralCode}
          onChangeText={reservation.setReferralCode}
          maxLength={100}
          disabled={busy}
        />
      ) : null}
      <Agreement
        agreement={reservation.agreement}
        isAccepted={reservation.isAccepted}
        onAccept={reservation.accept}
        onRead={onTerms}
      />
      <UCardTextAction
        subtle
        icon={ReceiptText}
        label={t('ucard.usageFees.title')}
        onPress={onFees}
      />
      {isPaid && pendingRequest && !busy ? (
        // The answer to the last try got lost: it must be finished before there is another one.
        <PendingRequest funds={funds} controller={controller} onRecover={page.recoverRequest} />
      ) : (
        <GradientButton
          text={isPaid ? t('ucard.reserve') : t('ucard.startFree')}
          isLoading={busy}
          disabled={!reservation.canReserve || !reservation.isAccepted}
          onPress={() => (isPaid ? page.openPayment('reservation') : void page.claimFree())}
        />
      )}
    </Box>
  );
}

interface AgreementProps {
  agreement: UCardAgreement | undefined;
  isAccepted: boolean;
  /**
   * Gets the state that is wanted, not a mere signal to toggle: a press on an accepted agreement
   * hands over false.
   */
  onAccept: (isAccepted: boolean) => void;
  onRead: () => void;
}

/**
 * Two targets stand side by side: the circle with its sentence toggles the acceptance, and the
 * title opens the text. Kept apart, reading the agreement doesn't accept it.
 */
function Agreement({ agreement, isAccepted, onAccept, onRead }: AgreementProps) {
  const t = useT();
  // Without an agreement there is nothing to tick. The main button isn't told of this: it goes by
  // `canReserve` and `isAccepted` alone.
  if (!agreement) {
    return <Text className={ucardStyles.body}>{t('ucard.agreementUnavailable')}</Text>;
  }
  // The checkbox's label includes the title, which is drawn in the other target: a screen reader
  // would otherwise not say what is being accepted.
  return (
    <Box className="flex-row flex-wrap items-center gap-x-[4px]">
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={`${t('ucard.acceptAgreement')} ${agreement.title}`}
        accessibilityState={{ checked: isAccepted }}
        onPress={() => onAccept(!isAccepted)}
        className="min-h-[48px] flex-row items-center gap-[10px] active:opacity-70"
      >
        <Icon
          as={isAccepted ? CircleCheck : Circle}
          size="xl"
          className={isAccepted ? 'text-brand-accent' : 'text-fg-muted'}
        />
        <Text className="text-[14px] leading-[21px] text-fg-primary">
          {t('ucard.acceptAgreement')}
        </Text>
      </Pressable>
      <Pressable
        accessibilityRole="link"
        onPress={onRead}
        className="min-h-[48px] shrink justify-center active:opacity-70"
      >
        <Text underline className="text-[14px] leading-[21px] text-brand-accent">
          {agreement.title}
        </Text>
      </Pressable>
    </Box>
  );
}
