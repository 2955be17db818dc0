/*
 * Draws a short message with a retry button below it. The message depends on whether some rows are
 * there, and the compact form takes less room, for use next to other content.
 */
import '@/ui/i18n/messages/records';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';

interface HistoryLoadNoticeProps {
  /** Some rows are shown all the same. */
  hasData: boolean;
  /**
   * Disables the retry button, so that a second press can't start another load meanwhile.
   */
  loading: boolean;
  onRetry: () => void;
  compact?: boolean;
}

/** Says that the history, or a part of it, could not be loaded. */
export function HistoryLoadNotice(props: HistoryLoadNoticeProps) {
  // Without `compact` the notice has the larger spacing and an outlined button.
  const { hasData, loading, onRetry, compact = false } = props;
  const t = useT();
  return (
    <Box className={cn(compact ? 'gap-[4px] py-[8px]' : 'gap-[12px] py-[16px]')}>
      <Text size="sm" className="text-fg-muted">
        {t(hasData ? 'record.historyPartial' : 'record.historyLoadFailed')}
      </Text>
      <AppButton
        text={t('common.retry')}
        variant={compact ? 'ghost' : 'outline'}
        size={compact ? 'sm' : 'md'}
        className={compact ? 'w-auto self-start px-0' : undefined}
        disabled={loading}
        onPress={onRetry}
      />
    </Box>
  );
}
