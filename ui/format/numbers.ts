import { getNumberFormat } from './numberFormat';

export type NumberInput = number | string | null | undefined;

/** Numbers look the same in every app language. */
const DISPLAY_LOCALE = 'en-US';

const CURRENCY_SYMBOLS: Readonly<Record<string, string>> = { USD: '$', CNY: '¥' };

const LEADING_NUMBER = /^\s*([+-]?(?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+)?)/;

export function formatNumber(
  value: NumberInput,
  maxFractionDigits?: number,
  trimZeros = true,
): string {
  const options: Intl.NumberFormatOptions = {};
  if (maxFractionDigits !== undefined) {
    options.maximumFractionDigits = maxFractionDigits;
    options.minimumFractionDigits = trimZeros ? 0 : maxFractionDigits;
  }
  return formatLeadingNumber(value, (number) =>
    getNumberFormat(DISPLAY_LOCALE, options).format(number),
  );
}

export function formatCurrency(
  value: NumberInput,
  currency = 'USD',
  fractionDigits?: number,
): string {
  const options: Intl.NumberFormatOptions = { style: 'currency', currency };
  if (fractionDigits !== undefined) {
    options.minimumFractionDigits = fractionDigits;
    options.maximumFractionDigits = fractionDigits;
  }
  return formatLeadingNumber(value, (number) =>
    getNumberFormat(DISPLAY_LOCALE, options).format(number),
  );
}

export function getCurrencySymbol(currency = 'USD', locale = DISPLAY_LOCALE): string {
  const code = currency.toUpperCase();
  // The first screen waits for it, and a phone's first currency formatter takes its time.
  return CURRENCY_SYMBOLS[code] ?? readCurrencyPart(code, locale) ?? code;
}

/** A small loss that rounds to nothing still shows its sign: "-0.00%". */
export function formatPercentage(value: NumberInput, decimals = 2, signed = true): string {
  return formatLeadingNumber(value, (number) => {
    if (!signed) return `${number.toFixed(decimals)}%`;
    const sign = number > 0 ? '+' : number < 0 ? '-' : '';
    return `${sign}${Math.abs(number).toFixed(decimals)}%`;
  });
}

/** A text is read as its leading number; one without any is shown as it is. */
function formatLeadingNumber(value: NumberInput, format: (number: number) => string): string {
  if (value === null || value === undefined) return '';
  if (typeof value === 'number') return format(value);
  const digits = LEADING_NUMBER.exec(value)?.[1];
  return digits === undefined ? value : format(Number(digits));
}

function readCurrencyPart(currency: string, locale: string): string | undefined {
  const format = getNumberFormat(locale, {
    style: 'currency',
    currency,
    currencyDisplay: 'narrowSymbol',
  });
  // Hermes cannot split a formatted number on every Android version.
  if (typeof format.formatToParts !== 'function') return undefined;
  return format.formatToParts(0).find((part) => part.type === 'currency')?.value;
}
