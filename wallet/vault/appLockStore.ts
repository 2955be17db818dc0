import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import { keyValue } from '@/platform/key-value/keyValue';
import { createPersistedStore } from '@/wallet/store/createPersistedStore';
import {
  APP_LOCK_DEFAULT_TIMEOUT,
  type AppLockTimeout,
  isAppLockTimeout,
  shouldRequireUnlockOnResume,
} from './appLockTimeout';

export const APP_LOCK_STORE_KEY = 'app-lock-storage-v3';
/** Ending the app must not open its lock, so what the lock depends on outlives the process. */
const BACKGROUND_KEY = 'app-lock-background-v1';

interface LiveLock {
  lastBackgroundedAtMs: number | null;
  /** The lock screen is up; whatever acts on the user's behalf holds back. */
  isLocked: boolean;
}

export interface AppLockState extends LiveLock {
  /** The stored setting has been read. */
  hasHydrated: boolean;
  timeout: AppLockTimeout;
  /** Hides the screen while the app is not in front. */
  showPrivacyOverlay: boolean;
  setTimeout: (timeout: AppLockTimeout) => void;
  setLastBackgroundedAtMs: (time: number | null) => void;
  setIsLocked: (isLocked: boolean) => void;
  setShowPrivacyOverlay: (showPrivacyOverlay: boolean) => void;
}

export const useAppLockStore = createPersistedStore<AppLockState>(
  {
    key: APP_LOCK_STORE_KEY,
    version: 0,
    kept: ['timeout'],
    restore: (stored) => {
      const timeout = isAppLockTimeout(stored.timeout) ? stored.timeout : APP_LOCK_DEFAULT_TIMEOUT;
      return { hasHydrated: true, timeout, ...restoreLock(timeout) };
    },
  },
  (set) => ({
    hasHydrated: false,
    timeout: APP_LOCK_DEFAULT_TIMEOUT,
    lastBackgroundedAtMs: null,
    isLocked: false,
    showPrivacyOverlay: false,
    setTimeout: (timeout) => set({ timeout }),
    setLastBackgroundedAtMs: (lastBackgroundedAtMs) => set({ lastBackgroundedAtMs }),
    setIsLocked: (isLocked) => set({ isLocked }),
    setShowPrivacyOverlay: (showPrivacyOverlay) => set({ showPrivacyOverlay }),
  }),
);

useAppLockStore.subscribe(({ hasHydrated, isLocked, lastBackgroundedAtMs }, previous) => {
  const isSame =
    isLocked === previous.isLocked && lastBackgroundedAtMs === previous.lastBackgroundedAtMs;
  if (!hasHydrated || isSame) return;
  try {
    if (!isLocked && lastBackgroundedAtMs === null) keyValue.remove(BACKGROUND_KEY);
    else keyValue.set(BACKGROUND_KEY, JSON.stringify({ lastBackgroundedAtMs, isLocked }));
  } catch (error) {
    captureError(error, { operation: 'write_app_lock' });
  }
});

function restoreLock(timeout: AppLockTimeout): LiveLock {
  const stored = readStoredLock();
  const isExpired = shouldRequireUnlockOnResume(
    timeout,
    stored.lastBackgroundedAtMs,
    clock.phoneNow(),
  );
  return { ...stored, isLocked: timeout !== 'off' && (stored.isLocked || isExpired) };
}

function readStoredLock(): LiveLock {
  try {
    const text = keyValue.get(BACKGROUND_KEY);
    if (text === null) return { lastBackgroundedAtMs: null, isLocked: false };
    const { lastBackgroundedAtMs, isLocked }: Record<string, unknown> = JSON.parse(text);
    return {
      lastBackgroundedAtMs: typeof lastBackgroundedAtMs === 'number' ? lastBackgroundedAtMs : null,
      isLocked: isLocked === true,
    };
  } catch {
    // Something may have been noted when the app left the front: without knowing what, ask.
    return { lastBackgroundedAtMs: null, isLocked: true };
  }
}
