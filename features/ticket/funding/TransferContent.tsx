/*
 * Lays out the page on which USDT is moved between the wallet and the platform account. A single
 * form object supplies the input, the limits and the running transfer, and the same object goes to
 * the dialogs, so page and dialogs can't drift apart. The footer button only opens the review;
 * confirming there starts the work, and the credential and recovery dialogs open as the transfer
 * asks for them. Unfinished transfers are listed below the input and go on through the same form.
 */
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import { HistoryButton } from '../shared/HistoryButton';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import { FundingFeedback } from './FundingFeedback';
import { TicketAssetAmountInput } from './TicketAssetAmountInput';
import { TicketFundingPendingRequests } from './TicketFundingPendingRequests';
import { TicketFundingReview } from './TicketFundingReview';
import { TransferAccounts } from './TransferAccounts';
import { type TransferForm, useTransferForm } from './useTransferForm';

/**
 * Used for the content's padding and for the header's bleed, which have to stay equal.
 */
const SIDE_GAP = 16;
/** Room for the button that lies above the keyboard. */
const FOOTER_HEIGHT = 120;

export function TransferContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const form = useTransferForm(funds);
  // The available amount and the minimum can be missing. They are then shown as a dash, not as
  // zero, which would read like an empty account.
  const { transfer, outgoing, available, minimum, canConfirm } = form;
  // While busy is set, the input, the direction switch and the resume buttons are all locked, so
  // the order can't change under a running transfer. The preview and the on-chain balance are
  // loaded apart from each other: if either fails, the balance counts as unavailable, and one
  // retry refreshes them.
  const { busy, preview, onchainBalance } = transfer;
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <KeyboardAwareScrollView
        bottomOffset={FOOTER_HEIGHT}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-[16px] pb-[16px]"
        contentContainerStyle={{ paddingHorizontal: SIDE_GAP }}
      >
        <FloatingPageHeader
          title={t('ticketAssets.transfer')}
          bleed={SIDE_GAP}
          right={
            <HistoryButton label={t('ticketTransfer.records')} href="/ticket/transfer-records" />
          }
        />
        <TicketFundsAccess
          compact
          controller={funds}
          balanceUnavailable={preview.isError || onchainBalance.isError}
          onRetryBalance={transfer.refreshBalances}
        />
        <NoFundsAccountNotice funds={funds} />
        <TransferAccounts outgoing={outgoing} disabled={busy} onReverse={form.reverseDirection} />
        <Box className="gap-[8px]">
          <TicketAssetAmountInput
            value={form.text}
            disabled={busy}
            onChange={form.setText}
            onMax={form.useMaximum}
          />
          <Text size="sm" className="text-fg-secondary">
            {t(outgoing ? 'ticketTransfer.withdrawAvailable' : 'ticketTransfer.available', {
              amount: available ?? '—',
              minimum: minimum ?? '—',
            })}
          </Text>
          {form.isPaused ? (
            <Text size="sm" className="text-fg-secondary">
              {t('ticketTransfer.paused')}
            </Text>
          ) : null}
          <FundingFeedback transfer={transfer} />
        </Box>
        <TicketFundingPendingRequests
          requests={transfer.pendingRequests}
          busy={busy}
          onResume={form.resume}
        />
      </KeyboardAwareScrollView>
      <KeyboardStickyFooter>
        <AppButton
          text={t(busy ? 'ticketTransfer.processing' : 'ticketTransfer.confirm')}
          accessibilityLabel={t('ticketTransfer.confirm')}
          accessibilityHint={
            outgoing ? t('ticketTransfer.withdrawMinimum', { amount: minimum ?? '—' }) : undefined
          }
          loading={busy}
          loadingText={t('ticketTransfer.processing')}
          disabled={!canConfirm}
          onPress={form.review}
        />
      </KeyboardStickyFooter>
      <TransferDialogs form={form} />
    </Box>
  );
}

/**
 * Keeps the dialogs of one transfer mounted side by side, each opened by its own state. The review
 * asks for the same canConfirm as the footer button, so an order that stops being valid while the
 * review is open can no longer be confirmed there. The credential dialog hands what was entered to
 * the transfer, not to the form.
 */
function TransferDialogs({ form }: { form: TransferForm }) {
  const t = useT();
  const { transfer, outgoing, amount } = form;
  return (
    <>
      <ConfirmModal
        title={t('ticketTransfer.confirmTitle')}
        confirmText={t('ticketTransfer.confirm')}
        isOpen={form.isReviewing}
        isDisabled={!form.canConfirm}
        onClose={form.closeReview}
        onConfirm={form.confirm}
      >
        <TicketFundingReview outgoing={outgoing} amount={amount ?? '—'} />
      </ConfirmModal>
      <SigningCredentialDialog
        title={t('ticketTransfer.authorizeDeposit')}
        isOpen={transfer.credentialOpen}
        kind={transfer.credentialKind}
        onClose={transfer.dismissCredential}
        onConfirm={transfer.submitCredential}
      />
      <EvmSendRecoveryDialogs controller={transfer.recovery} />
    </>
  );
}
