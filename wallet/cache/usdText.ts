import BigNumber from 'bignumber.js';

/** Division results are cut, never rounded up. */
export const ExactDecimal = BigNumber.clone({
  DECIMAL_PLACES: 60,
  ROUNDING_MODE: BigNumber.ROUND_DOWN,
});

const PRICE_DECIMAL_PLACES = 24;

export function toPriceText(value: BigNumber): string {
  return value.decimalPlaces(PRICE_DECIMAL_PLACES, BigNumber.ROUND_DOWN).toFixed();
}

export function validPositiveUSD(text: unknown): text is string {
  return (
    typeof text === 'string' &&
    text.length <= 80 &&
    /^\d+(\.\d+)?$/.test(text) &&
    Number.isFinite(Number(text)) &&
    Number(text) > 0
  );
}

/** How far `a` lies from `b`, in hundredths of a percent of `b`. */
export function priceDeviationBps(a: BigNumber.Value, b: BigNumber.Value): BigNumber {
  return new ExactDecimal(a).minus(b).abs().div(b).times(10_000);
}

/** A raw number from the chain. */
export function isPositiveInteger(text: unknown): text is string {
  return typeof text === 'string' && /^\d{1,80}$/.test(text) && BigInt(text) > 0n;
}
