export interface ChartCandle {
  /** Start, in whole seconds since the Unix epoch. */
  time: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number | null;
  /** Moving averages. */
  ma7: number | null;
  ma25: number | null;
}

/** All that the chart page draws from; every change hands it over whole. */
export interface FinancialChartPayload {
  /** Names the data, so that a late selection in older data can be told apart. */
  scope: string;
  fontSize: number;
  showMA: boolean;
  showVolume: boolean;
  /** Another number brings the newest candles back into view. */
  resetVersion: number;
  fullscreen: boolean;
  /** The candles are shorter than a day. */
  intraday: boolean;
  market?: { locale: string; minMove: number };
  palette: {
    background: string;
    text: string;
    grid: string;
    up: string;
    down: string;
    ma7: string;
    ma25: string;
  };
  /** The oldest first. */
  items: readonly ChartCandle[];
}
