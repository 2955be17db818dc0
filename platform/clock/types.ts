export interface Clock {
  /** Milliseconds since the Unix epoch, as the user's clock shows them. */
  now(): number;
  /** Milliseconds that never run backwards, for measuring spans. */
  monotonicNow(): number;
}
