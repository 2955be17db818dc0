/*
 * Steps the app lock through its timeouts and pairs each with the text key that names it.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { AppLockTimeout } from '@/wallet/vault/appLockTimeout';

/** Each tap shortens the time, until the lock is off. */
const CYCLE: readonly AppLockTimeout[] = ['5m', '1m', 'immediate', 'off'];

export function nextAppLockTimeout(timeout: AppLockTimeout): AppLockTimeout {
  // After 'off' the index runs past the end, so '5m' starts the cycle again.
  return CYCLE[CYCLE.indexOf(timeout) + 1] ?? '5m';
}

export const APP_LOCK_TIMEOUT_LABELS: Readonly<Record<AppLockTimeout, MessageKey>> = {
  off: 'wallet.appLockTimeoutOff',
  immediate: 'wallet.appLockTimeoutImmediate',
  '1m': 'wallet.appLockTimeout1m',
  '5m': 'wallet.appLockTimeout5m',
};
