/** What the chart page tells the app. */
export type ChartPageMessage =
  /** It can take a payload; also whenever it has started afresh. */
  | { type: 'ready' }
  /** It can't draw. */
  | { type: 'error' }
  /** The user has picked the candle that starts then, in seconds, or none any more. */
  | { type: 'select'; scope: string; time: number | null };
