import { FiatCurrency } from '@/config/network';
import { APP_LANGUAGES } from '@/config/preferences';

/** Each language by its own name. */
export function buildLanguageOptions(currentLanguage: string) {
  return APP_LANGUAGES.map(({ key, display }) => ({
    value: key,
    label: display,
    isSelected: key === currentLanguage,
  }));
}

/** All but the yuan, which only stored preferences may still name. */
export function buildCounterCurrencyOptions(currentCurrency: FiatCurrency) {
  return Object.values(FiatCurrency)
    .filter((currency) => currency !== FiatCurrency.CNY)
    .map((currency) => ({
      value: currency,
      label: currency,
      isSelected: currency === currentCurrency,
    }));
}
