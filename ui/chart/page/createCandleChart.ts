import {
  ColorType,
  createChart,
  type MouseEventParams,
  TrackingModeExitMode,
  type UTCTimestamp,
} from 'lightweight-charts';
import type { FinancialChartPayload } from '../financialChartPayload';
import { addCandleSeries } from './addCandleSeries';
import { buildTimeLabels, resolveClockShift } from './chartLabels';

/** Points from one candle to the next. */
const CANDLE_WIDTH = 7;
const FULLSCREEN_CANDLE_WIDTH = 10;
/** Candles between the newest one and the prices: the last time below needs that room. */
const END_GAP = 3;

type OnSelect = (scope: string, time: number | null) => void;

/** A chart that fills `container`; returns what draws a payload. */
export function createCandleChart(container: HTMLElement, onSelect: OnSelect) {
  // The app's colours come with the first payload; until then the chart would be a white flash.
  container.style.visibility = 'hidden';
  const chart = createChart(container, {
    autoSize: true,
    trackingMode: { exitMode: TrackingModeExitMode.OnTouchEnd },
  });
  const series = addCandleSeries(chart);
  let shown: FinancialChartPayload | null = null;
  let clockShift = 0;
  let picked: number | null = null;
  let isTouched = false;

  const at = (time: number) => (time + clockShift) as UTCTimestamp;
  const markPicked = () => series.markPicked(picked === null ? null : at(picked));
  const pick = (time: number | null) => {
    if (!shown || time === picked) return;
    picked = time;
    markPicked();
    onSelect(shown.scope, time);
  };
  const readTime = ({ time }: MouseEventParams) =>
    time === undefined ? null : Number(time) - clockShift;

  for (const event of ['pointerdown', 'pointermove'] as const) {
    window.addEventListener(event, ({ pointerType }) => {
      isTouched = pointerType !== 'mouse';
    });
  }
  chart.subscribeClick((event) => {
    const time = readTime(event);
    pick(time === picked ? null : time);
  });
  // The cross hairs follow a mouse always, and a finger once it has rested on the chart.
  chart.subscribeCrosshairMove((event) => {
    const time = readTime(event);
    if (isTouched && time !== null) pick(time);
  });

  return (payload: FinancialChartPayload) => {
    const { scope, resetVersion, items } = payload;
    const isNewView = shown?.scope !== scope || shown.resetVersion !== resetVersion;
    shown = payload;
    clockShift = resolveClockShift(payload);
    if (isNewView || !items.some(({ time }) => time === picked)) picked = null;

    container.style.background = payload.palette.background;
    chart.applyOptions(buildOptions(payload));
    series.draw(payload, at);
    markPicked();
    container.style.visibility = 'visible';
    if (isNewView) {
      // Only here: these options also move what the user has scrolled and zoomed.
      const barSpacing = payload.fullscreen ? FULLSCREEN_CANDLE_WIDTH : CANDLE_WIDTH;
      chart.timeScale().applyOptions({ barSpacing, rightOffset: END_GAP });
      chart.timeScale().resetTimeScale();
    }
  };
}

function buildOptions(payload: FinancialChartPayload) {
  const { palette, fontSize, fullscreen, intraday, market } = payload;
  const { formatMark, formatTime } = buildTimeLabels(payload);
  return {
    layout: {
      background: { type: ColorType.Solid, color: palette.background },
      textColor: palette.text,
      fontSize,
    },
    grid: { vertLines: { color: palette.grid }, horzLines: { color: palette.grid } },
    rightPriceScale: { borderColor: palette.grid, entireTextOnly: true },
    crosshair: {
      vertLine: { labelBackgroundColor: palette.text },
      horzLine: { labelBackgroundColor: palette.text },
    },
    timeScale: {
      borderColor: palette.grid,
      timeVisible: intraday,
      tickMarkFormatter: formatMark,
    },
    localization: { locale: market?.locale ?? 'en', timeFormatter: formatTime },
    // Elsewhere a finger that moves up or down scrolls the app's page.
    handleScroll: { vertTouchDrag: fullscreen },
  };
}
