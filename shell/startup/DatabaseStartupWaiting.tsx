/*
 * Fills the screen with a spinner and a line of text while the startup gate is 'waiting'; it keeps
 * no timer, as the deadline runs in RootLayoutNav.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';

export function DatabaseStartupWaiting() {
  const t = useT();
  const text = useTextTokens();
  return (
    <Box className="flex-1 items-center justify-center gap-[12px] bg-brand-page-bg p-[24px]">
      <Spinner color={text.primary} />
      <Text accessibilityRole="text" className="text-center text-fg-secondary">
        {t('appRecovery.initializingWallet')}
      </Text>
    </Box>
  );
}
