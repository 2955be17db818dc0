/** "45s", and from a minute on "2m", rounded up. */
export function formatEstimatedTime(seconds: number): string {
  return seconds < 60 ? `${Math.ceil(seconds)}s` : `${Math.ceil(seconds / 60)}m`;
}
