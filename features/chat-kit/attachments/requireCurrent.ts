/** Ends work that nobody waits for any more. */
export function requireCurrent(isCurrent: () => boolean): void {
  if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
}
