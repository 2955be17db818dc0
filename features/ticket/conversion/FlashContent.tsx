/*
 * Draws the page on which Tickets are bought with PTS. The state sits in the form that
 * useFlashForm builds from the funds controller, and this component hands its parts to the rate,
 * the notice, the field and the sums. Buying takes two steps: the page's button calls form.review,
 * the modal is open while form.held is set, and only the modal's button calls form.confirm.
 * Closing the modal calls form.drop.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { HistoryButton } from '../shared/HistoryButton';
import { useTicketTheme } from '../shared/useTicketTheme';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { ConversionPage } from './ConversionPage';
import { FlashRate } from './FlashRate';
import { FlashSums } from './FlashSums';
import { FundsNotice } from './FundsNotice';
import { QuantityField } from './QuantityField';
import { useFlashForm } from './useFlashForm';

export function FlashContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const { negative, positive } = useTicketTheme();
  const form = useFlashForm(funds);
  // offer may be undefined, so the rate and the sums must cope without one. held is null when
  // nothing awaits a confirmation, and that alone decides whether the modal is open. The modal
  // words its question from held.quantity and held.maxPay, so it does not depend on offer still
  // being there. maxPay is a ceiling and not an exact price: the tests accept a receipt of 103.00
  // for a maxPay of 103 and refuse it for 102.99.
  const { held, offer } = form;
  return (
    <>
      <ConversionPage
        title={t('ticketAssets.flash')}
        headerAction={
          <HistoryButton label={t('ticketFlash.history')} href="/ticket/flash-history" />
        }
        market={form.market}
        confirmText={t('ticketFlashForm.confirm')}
        confirmHint={t('ticketFlashForm.checkRequirements')}
        isBusy={form.isBusy}
        isReady={form.isReady}
        onConfirm={form.review}
      >
        <FlashRate spotPrice={offer?.spotPrice} />
        <FundsNotice
          funds={funds}
          isBalanceFailed={form.isAccountFailed}
          onRetryBalance={form.retryBalance}
        />
        <QuantityField
          label={t('ticketFlashForm.quantity')}
          available={
            <Text size="sm" className="text-fg-secondary">
              {`${t('ticketFlashForm.availablePrefix')} `}
              <Text size="sm" style={{ color: positive }}>
                {`${formatTicketPoints(form.available)} PTS`}
              </Text>
            </Text>
          }
          value={form.text}
          placeholder={t('ticketFlashForm.placeholder')}
          isDisabled={form.isBusy}
          onChange={form.setText}
          unit={
            <>
              <TicketAssetIcon asset="ticket" size={24} badge />
              <Text size="sm">{t('ticketFlashForm.ticketUnit')}</Text>
            </>
          }
        />
        {form.isTextWrong ? (
          <Text size="sm" style={{ color: negative }}>
            {t('ticketTierChange.integer')}
          </Text>
        ) : null}
        <FlashSums offer={offer} isQuoting={form.isQuoting} />
        {form.quoteFailure ? (
          <Text role="alert" size="sm" style={{ color: negative }}>
            {t(form.quoteFailure)}
          </Text>
        ) : null}
      </ConversionPage>
      <ConfirmModal
        title={t('ticketFlashForm.confirm')}
        isOpen={held !== null}
        onClose={form.drop}
        onConfirm={form.confirm}
      >
        <Text size="sm" className="text-fg-primary">
          {held
            ? t('ticketFlashForm.confirmBody', {
                quantity: held.quantity,
                pts: formatTicketPoints(held.maxPay),
              })
            : null}
        </Text>
      </ConfirmModal>
    </>
  );
}
