import '@/ui/i18n/messages/preferences';
import { CommonUpDownColorInfo, ReverseUpDownColorInfo } from '@/features/history/UpDownColorInfo';
import { useT } from '@/ui/i18n/t';
import { ChoiceCard } from './kit/ChoiceCard';
import { useSetSettingsUpDownColorMode, useSettingsUpDownColorMode } from './preferences';
import { SecondPageShell } from './SecondPageShell';

/** What green and red say about a price. */
export function UpDownColorsScreen() {
  const t = useT();
  const isCommon = useSettingsUpDownColorMode();
  return (
    <SecondPageShell title={t('config.upDownColors')}>
      <ChoiceCard
        choices={[
          { value: true, label: <CommonUpDownColorInfo />, isSelected: isCommon },
          { value: false, label: <ReverseUpDownColorInfo />, isSelected: !isCommon },
        ]}
        onSelect={useSetSettingsUpDownColorMode()}
      />
    </SecondPageShell>
  );
}
