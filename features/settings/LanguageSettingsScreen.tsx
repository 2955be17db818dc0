import '@/ui/i18n/messages/stack';
import { useLanguage, useT } from '@/ui/i18n/t';
import { ChoiceCard } from './kit/ChoiceCard';
import { buildLanguageOptions } from './kit/preferenceOptions';
import { useSetSettingsLanguage } from './preferences';
import { SecondPageShell } from './SecondPageShell';

export function LanguageSettingsScreen() {
  const t = useT();
  return (
    <SecondPageShell title={t('config.language')}>
      <ChoiceCard
        choices={buildLanguageOptions(useLanguage())}
        onSelect={useSetSettingsLanguage()}
      />
    </SecondPageShell>
  );
}
