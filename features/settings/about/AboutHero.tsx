/*
 * Draws the card at the top of the About page: logo, app name, version and optional badges. Taps
 * on the version go to the caller, which decides what they lead to. The badges depend on the build
 * environment and on the stored developer mode.
 */
import { getRuntimeEnv } from '@/config/environment';
import { LogoMark } from '@/ui/glyphs/LogoMark';
import { useT } from '@/ui/i18n/t';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import {
  SETTINGS_MENU_DESCRIPTION_TEXT_STYLE,
  SETTINGS_MENU_NAME_TEXT_STYLE,
} from '@/ui/page/settingsMenuMetrics';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { HStack } from '@/ui/toolkit/HStack';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useDeveloperMode } from '../preferences';

interface AboutHeroProps {
  /**
   * Shown as passed in, without formatting.
   */
  version: string;
  onVersionTap: () => void;
  onDeveloperModePress: () => void;
}

/**
 * The name and the version share one press target, so a tap on either counts as a version tap.
 */
export function AboutHero({ version, onVersionTap, onDeveloperModePress }: AboutHeroProps) {
  const t = useT();
  const text = useTextTokens();
  // This hides the whole badge row for a production build without developer mode, since an empty
  // row would still add the 12px gap. A 'preview' build shows PREVIEW, and developer mode adds its
  // own pressable badge beside it.
  const environment = getRuntimeEnv();
  const isDeveloper = useDeveloperMode();
  return (
    <SettingsPageCard>
      <Box className="gap-[12px] p-[14px]">
        <HStack className="items-center gap-[12px]">
          <LogoMark size={56} />
          <Pressable onPress={onVersionTap} className="min-h-[44px] min-w-0 flex-1 justify-center">
            <Text style={[SETTINGS_MENU_NAME_TEXT_STYLE, { color: text.primary }]}>Zanthorel</Text>
            <Text style={[SETTINGS_MENU_DESCRIPTION_TEXT_STYLE, { color: text.secondary }]}>
              {version}
            </Text>
          </Pressable>
        </HStack>
        {environment !== 'production' || isDeveloper ? (
          <HStack className="flex-wrap items-center gap-[8px]">
            {environment !== 'production' ? <Badge text={environment.toUpperCase()} /> : null}
            {isDeveloper ? (
              <Pressable onPress={onDeveloperModePress} hitSlop={12} className="active:opacity-70">
                <Badge text={t('config.developerMode')} />
              </Pressable>
            ) : null}
          </HStack>
        ) : null}
      </Box>
    </SettingsPageCard>
  );
}

/**
 * Not pressable by itself; a caller that needs a press wraps it.
 */
function Badge({ text }: { text: string }) {
  return (
    <Box className="rounded-full bg-brand-accent/10 px-[10px] py-[3px]">
      <Text size="xs" className="font-semibold text-brand-accent">
        {text}
      </Text>
    </Box>
  );
}
