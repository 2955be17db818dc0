/*
 * Shows a pressable row with a small card picture, a title and a preview text, which opens the
 * card page. The outer component only sets up the theme, and the inner one reads its translations
 * and colours beneath it.
 */
import '@/ui/i18n/messages/assetHome';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardStill } from './art/UCardStill';
import { UCardTheme } from './kit/UCardTheme';

/** Leads to the payment cards. */
export function UCardEntry() {
  // The content is a component of its own because a hook called here would read the brand tokens
  // from outside UCardTheme.
  return (
    <UCardTheme fill={false}>
      <UCardEntryContent />
    </UCardTheme>
  );
}

function UCardEntryContent() {
  const t = useT();
  const brand = useBrandTokens();
  // The row is named by its title alone. The picture is decoration: it is hidden from screen
  // readers and takes no touches, so a press on it reaches the row.
  return (
    <Pressable
      accessibilityLabel={t('ucard.title')}
      onPress={() => router.push('/ucard')}
      className="min-h-[80px] flex-row items-center gap-[12px] rounded-[16px] border-hairline bg-brand-action-surface px-[14px] py-[12px] active:opacity-80"
      style={{ borderColor: brand.sheetBorder }}
    >
      <Box
        pointerEvents="none"
        aria-hidden
        importantForAccessibility="no-hide-descendants"
        className="w-[96px]"
      >
        <UCardStill compact />
      </Box>
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text className="font-semibold text-fg-primary">{t('ucard.title')}</Text>
        <Text size="sm" className="text-fg-secondary">
          {t('ucard.entryPreview')}
        </Text>
      </Box>
      <Icon as={ChevronRight} size="sm" className="text-fg-muted" />
    </Pressable>
  );
}
