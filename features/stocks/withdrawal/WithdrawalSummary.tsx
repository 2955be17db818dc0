/*
 * Sums up the withdrawal that currently holds the flow: whether it is still running, its amount
 * and what to do next. The heading follows the order's outcome, while the hint below follows the
 * guidance for its source, so the two are decided separately.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { mustRetryFromFunding } from './withdrawalGuidance';
import type { StockWithdrawalHint } from './withdrawalHint';
import {
  stockWithdrawalOutcome,
  type WithdrawalOrder,
  type WithdrawalTerms,
} from './withdrawalRecords';

interface WithdrawalSummaryProps {
  terms: WithdrawalTerms;
  /**
   * Null while there are terms but no order known for them.
   */
  order: WithdrawalOrder | null;
  hint: StockWithdrawalHint;
}

/** The withdrawal that leaves no room for another one. */
export function WithdrawalSummary({ terms, order, hint }: WithdrawalSummaryProps) {
  const t = useT();
  // Without an order the withdrawal counts as active; any outcome but pending, good or bad, makes
  // it the previous one.
  const isEnded = order !== null && stockWithdrawalOutcome(order) !== 'pending';
  return (
    <Box className="gap-[8px] rounded-[16px] bg-brand-safety-card-surface p-[16px]">
      <Text accessibilityRole="header" className="text-[16px] font-semibold text-fg-primary">
        {isEnded ? t('pelvastra.withdrawal.previousOrder') : t('pelvastra.withdrawal.activeOrder')}
      </Text>
      <Text className="text-[22px] font-semibold leading-[30px] text-fg-primary">
        {terms.amount} {terms.assetId}
      </Text>
      <Text className="text-[14px] leading-[21px] text-fg-secondary">
        {mustRetryFromFunding(terms.source, order, hint)
          ? t('pelvastra.withdrawal.retryFromFunding')
          : t('pelvastra.withdrawal.activeOrderHint')}
      </Text>
    </Box>
  );
}
