/*
 * Repeats the transfer for a last look: amount, network, fee and both addresses, with any warning
 * under the recipient. The controller supplies the values and takes the outcome, through
 * handleCancelConfirmSheet for reject and handleConfirmFromStep for confirm. The warnings drawn
 * here don't touch the buttons themselves; canConfirm decides whether confirm is enabled.
 */
import { ScrollView } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { SecurityAnalysisCard } from '@/ui/cards/SecurityAnalysisCard';
import { useT } from '@/ui/i18n/t';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { FlowSectionTitle } from '@/ui/text/FlowSectionTitle';
import { flowHorizontalDividerStyle } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { AddressSummaryRow } from './AddressSummaryRow';
import { RecipientSecurityNotice } from './RecipientSecurityNotice';
import { TransferAmountLine } from './TransferAmountLine';
import { TransferCostRows } from './TransferCostRows';
import { TransferFormFeedback } from './TransferFormFeedback';
import type { TokenSendController } from './useTokenSendScreenController';

/** The second step: the whole transfer once more, before anything is signed. */
export function TransferConfirmationStep({ send }: { send: TokenSendController }) {
  const t = useT();
  // One element drawn in two places. The hook inside the expression means this line must run on
  // each render, ahead of any early return.
  const divider = <Box style={flowHorizontalDividerStyle(useBrandTokens())} />;
  // The feedback sits in the footer with the buttons, so it stays in view however far the page is
  // scrolled. Unlike in the first step, its message isn't held back for a blank amount. A missing
  // sender gives an empty address instead of an error.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView
        className="flex-1"
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-[18px] px-[16px] pt-[8px] pb-[16px]"
      >
        <FlowSectionTitle accent={t('token.send.confirmSendAccent')}>
          {t('token.send.confirmSendLead')}
        </FlowSectionTitle>
        {divider}
        <TransferAmountLine send={send} />
        {divider}
        <TransferCostRows send={send} />
        <AddressSummaryRow
          label={t('token.send.senderAddress')}
          address={send.fromAccount?.address ?? ''}
          tag={send.senderDisplayName}
        />
        <Box>
          <AddressSummaryRow
            label={t('token.send.recipientAddress')}
            address={send.toAddress}
            tag={send.recipientLabel}
          />
          {send.recipientNotice ? <RecipientSecurityNotice {...send.recipientNotice} /> : null}
          <TransferVerdict send={send} />
        </Box>
      </ScrollView>
      <ScreenFooterButton contentClassName="gap-[10px]">
        <TransferFormFeedback
          message={send.validationMessage}
          isPending={send.isFeeLoading}
          canRetry={send.canRetryFee}
          isDisabled={send.isSubmitting}
          onRetry={send.retryFee}
        />
        <Box className="flex-row gap-[12px]">
          <AppButton
            intent="neutral"
            size="lg"
            className="flex-1"
            text={t('common.reject')}
            onPress={send.handleCancelConfirmSheet}
          />
          <AppButton
            variant="gradient"
            size="lg"
            className="w-auto flex-1"
            text={t('common.confirm')}
            loading={send.isSubmitting}
            loadingText={t('common.submitting')}
            disabled={!send.canConfirm}
            onPress={send.handleConfirmFromStep}
          />
        </Box>
      </ScreenFooterButton>
    </Box>
  );
}

/** Only a verdict that warns is shown; a harmless one would lull. */
function TransferVerdict({ send }: { send: TokenSendController }) {
  const t = useT();
  const { securityAnalysis, securityAnalysisEnabled } = send;
  // An action of 'block' warns whatever the risk level, so a blocked transfer rated low is still
  // shown. Any other action needs a medium or high level. Without an analysis all three
  // comparisons are false.
  const isWarning =
    securityAnalysis?.action === 'block' ||
    securityAnalysis?.riskLevel === 'high' ||
    securityAnalysis?.riskLevel === 'medium';
  // Past this point there is an analysis to show, which is why the card is told that nothing is
  // loading. The enabled flag is tested separately, so a result still on hand isn't drawn once the
  // analysis is off.
  if (!securityAnalysisEnabled || !isWarning) return null;
  return (
    <SecurityAnalysisCard
      className="mt-[16px]"
      securityAnalysis={securityAnalysis}
      securityAnalysisEnabled
      securityAnalysisLoading={false}
      fallbackSummary={t('token.send.confirmTransfer')}
      showAssetRow={false}
    />
  );
}
