/** Confirmations are asked for quickly at first, then less and less often. */
export function defaultMaxPollInterval(firstInterval: number): number {
  return firstInterval * 5;
}

export function nextPollInterval(current: number, maximum: number): number {
  return Math.min(current * 1.5, maximum);
}
