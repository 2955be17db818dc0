/*
 * Covers the page's area while it loads, is refused or has failed. The covers keep no state and
 * share one layout class, so the parent decides which of them is mounted.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';

/**
 * Absolute, so a cover fills its parent without moving what lies beneath it.
 */
const COVER = 'absolute inset-0 items-center justify-center bg-brand-page-bg px-[24px]';

export function DappBrowserLoadingIndicator() {
  return (
    <Box className={COVER}>
      <Spinner size="large" color={useTextTokens().secondary} />
    </Box>
  );
}

/** In place of a page that the app doesn't open. */
export function RefusedPage() {
  const t = useT();
  return (
    <Box className={COVER}>
      <Text className="text-center text-fg-secondary">{t('browser.isolatedUnavailable')}</Text>
    </Box>
  );
}

/**
 * Unlike the refused page, this one offers a way on: the button calls `onReload`. Its colours come
 * from the brand tokens at render time, hence `style` and not a class.
 */
export function FailedPage({ onReload }: { onReload: () => void }) {
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box className={COVER}>
      <Text className="text-center text-[14px]">{t('common.error')}</Text>
      <Pressable
        onPress={onReload}
        className="mt-[16px] min-h-[44px] min-w-[96px] items-center justify-center rounded-[22px] px-[20px] active:opacity-[0.72]"
        style={{ backgroundColor: brand.gradientFrom }}
      >
        <Text className="font-semibold text-[15px]" style={{ color: brand.onGradient }}>
          {t('common.refresh')}
        </Text>
      </Pressable>
    </Box>
  );
}
