/*
 * Offers the languages on a full page: the options are built from the current language, and a tap
 * goes straight to the setter, with nothing here that closes the page.
 */
import '@/ui/i18n/messages/stack';
import { useLanguage, useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { ChoiceCard } from './kit/ChoiceCard';
import { buildLanguageOptions } from './kit/preferenceOptions';
import { useSetSettingsLanguage } from './preferences';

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
