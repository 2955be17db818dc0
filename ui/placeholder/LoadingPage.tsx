import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';

/** Fills a page until it is known what belongs on it. */
export function LoadingPage() {
  const t = useT();
  return (
    <Box className="flex-1 items-center justify-center bg-brand-page-bg">
      <Text className="text-fg-secondary">{t('common.loading')}</Text>
    </Box>
  );
}
