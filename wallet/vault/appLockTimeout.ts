/** Time in the background after which returning needs an unlock. */
export const APP_LOCK_TIMEOUT_MS = { immediate: 0, '1m': 60_000, '5m': 300_000 } as const;

export type AppLockTimeout = 'off' | keyof typeof APP_LOCK_TIMEOUT_MS;
export const APP_LOCK_DEFAULT_TIMEOUT: AppLockTimeout = 'off';

export function isAppLockTimeout(value: unknown): value is AppLockTimeout {
  return (
    value === 'off' || (typeof value === 'string' && Object.hasOwn(APP_LOCK_TIMEOUT_MS, value))
  );
}

export function shouldRequireUnlockOnResume(
  timeout: AppLockTimeout,
  lastBackgroundedAtMs: number | null,
  nowMs: number,
): boolean {
  if (timeout === 'off' || lastBackgroundedAtMs === null) return false;
  const elapsed = nowMs - lastBackgroundedAtMs;
  // A clock that was set back must not keep the app open.
  return elapsed < 0 || elapsed >= APP_LOCK_TIMEOUT_MS[timeout];
}
