/*
 * Shows the logo beside two controls, one that flips between light and dark and one that opens the
 * language screen. Neither choice is kept here: the colour mode goes to the bootstrap setter, and
 * the mode and language shown are read back through hooks on each render.
 */
import { useRouter } from 'expo-router';
import Globe from 'lucide-react-native/icons/globe';
import Moon from 'lucide-react-native/icons/moon';
import Sun from 'lucide-react-native/icons/sun';
import { LogoText } from '@/ui/glyphs/LogoText';
import { displayLang } from '@/ui/i18n/i18n';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useSetBootstrapColorMode } from '@/wallet/store/bootstrap';

/**
 * Both controls share this, so they keep the same height and a touch area of at least 44 by 44.
 */
const CONTROL_CLASS =
  'min-h-[44px] min-w-[44px] flex-row items-center justify-center gap-[6px] rounded-full bg-brand-action-surface px-[12px] active:opacity-80';

/** Appearance and language can be chosen before anything else. */
export function WelcomeHeader() {
  const t = useT();
  const router = useRouter();
  const { primary } = useTextTokens();
  // The icon and the label name the mode that a press leads to, not the current one: in the dark
  // theme they show a sun and say light.
  const isDark = useThemeTokenMode() === 'dark';
  const setColorMode = useSetBootstrapColorMode();
  // Shown beside the globe and repeated in the accessibility label, so a screen reader tells the
  // current language too.
  const language = displayLang(useLanguage());
  return (
    <Box className="flex-row flex-wrap items-center justify-between gap-[8px]">
      <LogoText color={primary} />
      <Box className="flex-row items-center gap-[8px]">
        <Pressable
          accessibilityLabel={t(isDark ? 'theme.light' : 'theme.dark')}
          onPress={() => setColorMode(isDark ? 'light' : 'dark')}
          className={CONTROL_CLASS}
        >
          <Icon as={isDark ? Sun : Moon} />
        </Pressable>
        <Pressable
          accessibilityLabel={`${t('config.language')}: ${language}`}
          onPress={() => router.push('/config/language')}
          className={CONTROL_CLASS}
        >
          <Icon as={Globe} />
          <Text size="sm">{language}</Text>
        </Pressable>
      </Box>
    </Box>
  );
}
