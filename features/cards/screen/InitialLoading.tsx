/*
 * Shows a spinner with a loading text or, when nothing is loading, a failure text with a button to
 * try again.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ucardStyles } from '../kit/ucardStyles';

/** Stands for the page until it has been loaded once. */
export function InitialLoading({
  isLoading,
  onRetry,
}: {
  /**
   * False stands for a failed load, not a finished one: the parent must put the page here once it
   * is loaded.
   */
  isLoading: boolean;
  onRetry: () => void;
}) {
  const t = useT();
  // The text stays mounted in both states, so its live region can announce the change.
  return (
    <Box className="min-h-[260px] items-center justify-center gap-[16px]">
      {isLoading ? <Spinner /> : null}
      <Text accessibilityLiveRegion="polite" className={`text-center ${ucardStyles.body}`}>
        {isLoading ? t('ucard.history.loadingPage') : t('ucard.history.pageUnavailable')}
      </Text>
      {isLoading ? null : (
        <AppButton variant="outline" text={t('common.retry')} onPress={onRetry} />
      )}
    </Box>
  );
}
