/*
 * Fills the space it is given with a centred loading text, and has no state of its own.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

export function LoadingPage() {
  const t = useT();
  return (
    <Box className="flex-1 items-center justify-center bg-brand-page-bg">
      <Text className="text-fg-secondary">{t('common.loading')}</Text>
    </Box>
  );
}
