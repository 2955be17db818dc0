export interface Clock {
  /** Milliseconds since the Unix epoch by the backend's time, as far as it is known. */
  now(): number;
  /** The same by the phone's own clock: for what has to last over a restart, and needs no backend. */
  phoneNow(): number;
  /** Milliseconds that never run backwards, for measuring spans. */
  monotonicNow(): number;
}
