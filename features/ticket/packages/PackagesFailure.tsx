/*
 * Shows the error text for a failed load with a button that tries again.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';

/** Stands in for what couldn't be read. */
export function PackagesFailure({ onRetry }: { onRetry: () => Promise<void> }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // The promise of onRetry is dropped by void: nothing here waits for it or shows its progress, so
  // the caller has to handle a rejection and redraw.
  return (
    <Box className="items-center gap-[8px] py-[16px]">
      <Text role="alert" size="sm" className="text-center" style={{ color: errorAccent }}>
        {t('ticketPackages.loadError')}
      </Text>
      <AppButton
        variant="ghost"
        size="sm"
        text={t('common.retry')}
        onPress={() => void onRetry()}
      />
    </Box>
  );
}
