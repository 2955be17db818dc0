/*
 * Fills its parent with a spinner and the loading text on a background of its own, so it can stand
 * alone or cover a page.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';

export function StockWaiting() {
  const t = useT();
  return (
    <Box
      accessibilityLiveRegion="polite"
      className="flex-1 items-center justify-center gap-[12px] bg-brand-page-bg"
    >
      <Spinner accessibilityLabel={t('pelvastra.loading')} />
      <Text size="sm" className="text-fg-secondary">
        {t('pelvastra.loading')}
      </Text>
    </Box>
  );
}
