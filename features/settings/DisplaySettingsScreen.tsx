/*
 * Lets the user pick a font size and a font weight from two choice cards, below a card with a line
 * of preview text. The preference hooks give the current values, each listed value is compared
 * with them to mark the selected choice, and a tap hands the value to the function from the
 * matching setter hook. The screen holds no state of its own, so a mark moves when the preference
 * hooks return a new value and the screen renders again.
 */
import '@/ui/i18n/messages/preferences';
import { FONT_SIZE_PREFERENCE_VALUES, FONT_WEIGHT_PREFERENCE_VALUES } from '@/config/preferences';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ChoiceCard } from './kit/ChoiceCard';
import { FONT_SIZE_LABELS, FONT_WEIGHT_LABELS } from './kit/fontLabels';
import { SectionCaption } from './kit/SectionCaption';
import {
  useSetSettingsFontSizePreference,
  useSetSettingsFontWeightPreference,
  useSettingsFontSizePreference,
  useSettingsFontWeightPreference,
} from './preferences';

/** Size and weight of the app's text. */
export function DisplaySettingsScreen() {
  const t = useT();
  // Size and weight are compared with the listed values by strict equality. A current value that
  // is not in its list would leave that card without a mark.
  const size = useSettingsFontSizePreference();
  const weight = useSettingsFontWeightPreference();
  return (
    <SecondPageShell
      title={t('config.displaySettings')}
      contentContainerStyle={{ gap: SETTINGS_MENU_SECTION_GAP }}
    >
      <SettingsPageCard style={{ padding: 16 }}>
        <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
          {t('config.fontSizePreview')}
        </Text>
      </SettingsPageCard>
      <ChoiceCard
        choices={FONT_SIZE_PREFERENCE_VALUES.map((value) => ({
          value,
          label: t(FONT_SIZE_LABELS[value]),
          isSelected: value === size,
        }))}
        onSelect={useSetSettingsFontSizePreference()}
      />
      <Box className="gap-[8px]">
        <SectionCaption>{t('config.fontWeight')}</SectionCaption>
        <ChoiceCard
          choices={FONT_WEIGHT_PREFERENCE_VALUES.map((value) => ({
            value,
            label: t(FONT_WEIGHT_LABELS[value]),
            isSelected: value === weight,
          }))}
          onSelect={useSetSettingsFontWeightPreference()}
        />
      </Box>
    </SecondPageShell>
  );
}
