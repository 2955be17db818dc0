/**
 * Draws a made-up price history from two sine waves, scaled so that the newest candle closes at
 * the given price.
 */
const SECONDS: Readonly<Record<string, number>> = {
  '1m': 60,
  '5m': 300,
  '15m': 900,
  '1h': 3600,
  '4h': 14_400,
  '1d': 86_400,
};

/** Waves that always arrive at today's price. */
export function drawCandles(price: number, period: string, length: number, now: number) {
  const seconds = SECONDS[period];
  if (!seconds) return null;
  const present = now / 1000;
  // At the present moment both waves are equal and cancel out, leaving the price. The divisor
  // stays between 0.8 and 1.2, so it cannot be zero.
  const priceAt = (time: number) => (price * wave(time / seconds)) / wave(present / seconds);
  const last = Math.floor(present / seconds) * seconds;
  return Array.from({ length }, (_, index) => {
    const ts = last - (length - 1 - index) * seconds;
    const open = priceAt(ts);
    // The newest candle is still running, so it closes now and not at its period's end. Every
    // other close equals the next candle's open.
    const close = priceAt(Math.min(ts + seconds, present));
    return {
      ts,
      open,
      high: Math.max(open, close) * 1.01,
      low: Math.min(open, close) * 0.99,
      close,
      turnover: Math.round(10_000 * wave(ts / seconds / 3)),
    };
  });
}

function wave(time: number): number {
  return 1 + 0.15 * Math.sin(time / 9) + 0.05 * Math.sin(time / 2);
}
