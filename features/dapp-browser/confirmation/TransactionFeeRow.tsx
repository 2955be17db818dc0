/*
 * Shows what a transaction costs at most, its approximate value where known, and a button to
 * change the fee. It computes nothing: the texts arrive formatted, and an empty cost is replaced
 * by words.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { RuledRow } from './RuledRow';

export interface ShownFee {
  /** The most that the network takes; empty where that can't be told. */
  cost: string;
  /** In US dollars. */
  approximateValue: string | null;
  /**
   * Matters to the row only while the cost is empty; a cost that is already known stays visible
   * during a new estimate.
   */
  isLoading: boolean;
}

export function TransactionFeeRow({ fee, onEdit }: { fee: ShownFee; onEdit: () => void }) {
  const t = useT();
  // Used for an empty cost alone: it says that the fee is being loaded, or, once loading is over,
  // that it is unknown.
  const unknown = t(fee.isLoading ? 'browser.request.feeLoading' : 'browser.request.feeUnknown');
  return (
    <RuledRow className="flex-row items-center gap-[12px]">
      <Text size="sm" className="text-fg-secondary">
        {t('browser.gasFee')}
      </Text>
      <Box className="min-w-0 flex-1 items-end">
        <Numeric text={fee.cost || unknown} className="text-right text-[14px]" />
        {fee.approximateValue ? (
          <Numeric text={fee.approximateValue} className="text-right text-[12px] text-fg-muted" />
        ) : null}
      </Box>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${t('common.edit')} ${t('browser.gasFee')}`}
        hitSlop={12}
        onPress={onEdit}
        className="active:opacity-70"
      >
        <Text size="sm" className="text-brand-primary-border">
          {t('common.edit')}
        </Text>
      </Pressable>
    </RuledRow>
  );
}
