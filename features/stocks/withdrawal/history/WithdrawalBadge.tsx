/*
 * Renders a colored dot and a matching label for the outcome of an order.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { stockWithdrawalOutcome, type WithdrawalOrder } from '../withdrawalRecords';

/** How a withdrawal stands, in a word. */
export function WithdrawalBadge({ order }: { order: WithdrawalOrder | undefined }) {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  const looks = {
    complete: { label: t('pelvastra.withdrawal.complete'), color: brand.safetyAccent },
    failed: { label: t('pelvastra.withdrawal.failed'), color: brand.errorAccent },
    pending: { label: t('pelvastra.withdrawal.inProgress'), color: brand.accentHighlight },
    unknown: { label: t('pelvastra.withdrawal.pendingCheck'), color: text.secondary },
  };
  // Without an order there is no outcome to work out, so the neutral "unknown" look is used. The
  // other keys of `looks` must match what `stockWithdrawalOutcome` returns, since its result is
  // the index.
  const { label, color } = looks[order ? stockWithdrawalOutcome(order) : 'unknown'];
  return (
    <Box className="flex-row items-center gap-[6px]">
      <Box className="h-[6px] w-[6px] rounded-full" style={{ backgroundColor: color }} />
      <Text className="text-[12px] leading-[18px]" style={{ color }}>
        {label}
      </Text>
    </Box>
  );
}
