/*
 * Offers the two price colour schemes, each labelled by a component that shows the scheme instead
 * of a plain string. The choice values are booleans, which the setter receives unchanged.
 */
import '@/ui/i18n/messages/preferences';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { ChoiceCard } from './kit/ChoiceCard';
import { CommonUpDownColorInfo, ReverseUpDownColorInfo } from './kit/UpDownColorInfo';
import { useSetSettingsUpDownColorMode, useSettingsUpDownColorMode } from './preferences';

/** What green and red say about a price. */
export function UpDownColorsScreen() {
  const t = useT();
  // Used directly as a flag: true marks the common scheme, false the reverse one.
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
