/*
 * Creates the chart's five series once and returns two functions that refill them: one draws a
 * whole payload, the other marks the picked candle. Every draw replaces all data and colours, so
 * nothing from an earlier payload remains in the series it sets. The band is not part of that: the
 * caller has to mark it again when the time shift changes. Both functions expect times that are
 * already shifted.
 */
import {
  CandlestickSeries,
  HistogramSeries,
  type IChartApi,
  LineSeries,
  type UTCTimestamp,
} from 'lightweight-charts';
import type { ChartCandle, FinancialChartPayload } from '../financialChartPayload';
import { buildPriceFormat } from './chartLabels';

/** Of the chart's height. */
const VOLUME_HEIGHT = 0.2;

/** Draws without lines and labels of its own. */
const QUIET = { lastValueVisible: false, priceLineVisible: false };
const AVERAGE_LINE = { ...QUIET, lineWidth: 1, crosshairMarkerVisible: false } as const;
/**
 * A fixed range from 0 to 1, so a bar with the value 1 reaches the top of the chart.
 */
const FULL_HEIGHT = () => ({ priceRange: { minValue: 0, maxValue: 1 } });

/** All series of the chart; those added first lie below. */
export function addCandleSeries(chart: IChartApi) {
  // Has a price scale of its own, or the band's value of 1 would stretch the scale of the prices.
  const picked = chart.addSeries(HistogramSeries, {
    ...QUIET,
    priceScaleId: 'picked',
    autoscaleInfoProvider: FULL_HEIGHT,
  });
  const volume = chart.addSeries(HistogramSeries, { ...QUIET, priceScaleId: 'volume' });
  const candles = chart.addSeries(CandlestickSeries, { borderVisible: false });
  const ma7 = chart.addSeries(LineSeries, AVERAGE_LINE);
  const ma25 = chart.addSeries(LineSeries, AVERAGE_LINE);
  picked.priceScale().applyOptions({ scaleMargins: { top: 0, bottom: 0 } });
  // A top margin of 0.8 keeps the bars in the lowest fifth.
  volume.priceScale().applyOptions({ scaleMargins: { top: 1 - VOLUME_HEIGHT, bottom: 0 } });

  return {
    /** Puts a band behind one candle. */
    markPicked: (time: UTCTimestamp | null) =>
      picked.setData(time === null ? [] : [{ time, value: 1 }]),

    /** `at` gives the place of a time on the chart. */
    draw: (payload: FinancialChartPayload, at: (time: number) => UTCTimestamp) => {
      const { items, showMA, showVolume, palette } = payload;
      // A hidden series gets an empty list, which clears what an earlier draw left. Null values
      // are skipped, as an average has none until enough candles exist, while a zero is kept.
      const readPoints = (field: 'ma7' | 'ma25' | 'volume', isShown: boolean) =>
        (isShown ? items : []).flatMap((candle) => {
          const value = candle[field];
          return value === null ? [] : [{ time: at(candle.time), value, candle }];
        });
      // A candle that closes where it opened counts as up.
      const colorOf = ({ open, close }: ChartCandle) => (close < open ? palette.down : palette.up);

      candles.applyOptions({
        priceFormat: buildPriceFormat(payload),
        upColor: palette.up,
        wickUpColor: palette.up,
        downColor: palette.down,
        wickDownColor: palette.down,
      });
      // With volume shown, the bottom margin is 0.2 + 0.04 = 0.24, which leaves a gap between
      // candles and bars.
      candles.priceScale().applyOptions({
        scaleMargins: { top: 0.08, bottom: showVolume ? VOLUME_HEIGHT + 0.04 : 0.08 },
      });
      picked.applyOptions({ color: fade(palette.text, '33') });
      ma7.applyOptions({ color: palette.ma7 });
      ma25.applyOptions({ color: palette.ma25 });

      // The library wants times in ascending order, which holds because items come oldest first
      // and are all shifted alike.
      candles.setData(
        items.map(({ time, open, high, low, close }) => ({
          time: at(time),
          open,
          high,
          low,
          close,
        })),
      );
      ma7.setData(readPoints('ma7', showMA));
      ma25.setData(readPoints('ma25', showMA));
      volume.setData(
        readPoints('volume', showVolume).map(({ time, value, candle }) => ({
          time,
          value,
          color: fade(colorOf(candle), '73'),
        })),
      );
    },
  };
}

/** Gives a colour as in "#12B76A" an opacity of two hexadecimal digits. */
function fade(color: string, opacity: string): string {
  // "#12B76A" with "33" becomes "#12B76A33". Any other notation, such as "#fff", comes back
  // unchanged and so gets no added transparency.
  return /^#[\da-f]{6}$/i.test(color) ? color + opacity : color;
}
