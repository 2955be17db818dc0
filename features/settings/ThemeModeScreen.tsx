/*
 * Offers light and dark as two choices and passes the tapped one to the colour mode setter. The
 * marks follow the stored mode, not the tap itself.
 */
import '@/ui/i18n/messages/preferences';
import '@/ui/i18n/messages/theme';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { ChoiceCard } from './kit/ChoiceCard';
import { SectionCaption } from './kit/SectionCaption';
import { useSetSettingsColorMode, useSettingsColorMode } from './preferences';

export function ThemeModeScreen() {
  const t = useT();
  // Both marks come from this one boolean, so exactly one choice is selected; any mode other than
  // 'dark' marks light.
  const isDark = useSettingsColorMode() === 'dark';
  return (
    <SecondPageShell title={t('config.themeMode')} contentContainerStyle={{ gap: 8 }}>
      <SectionCaption>{t('config.appearance')}</SectionCaption>
      <ChoiceCard
        choices={[
          { value: 'light', label: t('theme.light'), isSelected: !isDark },
          { value: 'dark', label: t('theme.dark'), isSelected: isDark },
        ]}
        onSelect={useSetSettingsColorMode()}
      />
    </SecondPageShell>
  );
}
