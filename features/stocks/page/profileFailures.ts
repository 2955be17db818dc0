/**
 * Lists the known failure codes of a profile, finds the one that an unchecked value stands for,
 * and picks out those worth a second try in another process.
 */
const PROFILE_FAILURES = [
  'unsupported',
  'invalid-launch',
  'webview-unavailable',
  'navigation-blocked',
  'authorization-navigation',
  'load-failed',
  'renderer-gone',
  'preload-cancelled',
  'view-detached',
  'view-paused',
  'initial-paint-timeout',
] as const;
export type PelvastraProfileFailure = (typeof PROFILE_FAILURES)[number];

/**
 * Returns the member of the list and not the value, which gives the narrow type without a cast.
 */
export function readPelvastraProfileFailure(value: unknown): PelvastraProfileFailure | undefined {
  return PROFILE_FAILURES.find((failure) => failure === value);
}

/** Whether the page may do better in the module's other process. */
export function canRetryPelvastraProfileInProcess(code: PelvastraProfileFailure): boolean {
  return code === 'unsupported' || code === 'webview-unavailable' || code === 'renderer-gone';
}
