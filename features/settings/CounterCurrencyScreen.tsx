/*
 * Offers the currencies as one card of choices built from the current setting, and hands a
 * selection straight to the setter, so there is no separate step to save it.
 */
import '@/ui/i18n/messages/preferences';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { ChoiceCard } from './kit/ChoiceCard';
import { buildCounterCurrencyOptions } from './kit/preferenceOptions';
import { useSetSettingsFiatCurrency, useSettingsFiatCurrency } from './preferences';

/** The currency that assets are valued in. */
export function CounterCurrencyScreen() {
  const t = useT();
  return (
    <SecondPageShell title={t('config.counterCurrency')}>
      <ChoiceCard
        choices={buildCounterCurrencyOptions(useSettingsFiatCurrency())}
        onSelect={useSetSettingsFiatCurrency()}
      />
    </SecondPageShell>
  );
}
