import { useEffect, useEffectEvent, useRef } from 'react';
import { trueAppState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/types';
import { clock } from '@/platform/clock/clock';
import { authenticateDeviceOwner } from '@/platform/device-owner/authenticateDeviceOwner';
import { useT } from '@/ui/i18n/t';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { shouldRequireUnlockOnResume } from '@/wallet/vault/appLockTimeout';

/** Hides the app while it is not in front and locks it when it comes back too late. */
export function useAppLock() {
  const hasWallet = useBootstrapIsInitWallet();
  const { hasHydrated, timeout, isLocked, showPrivacyOverlay } = useAppLockStore();
  const isActive = hasHydrated && hasWallet && timeout !== 'off';
  const isLockShown = isActive && isLocked;
  const isMaskShown = isActive && showPrivacyOverlay;
  const unlock = useUnlock();
  usePreventSensitiveScreenCapture(isLockShown || isMaskShown, 'app-lock-gate');

  useEffect(() => {
    if (!isActive) return;
    // The start counts as a return: the app may have ended in the background.
    if (trueAppState.current() === 'active') comeToFront();
    return followAppState();
  }, [isActive]);

  useEffect(() => {
    if (isActive && timeout === 'immediate') useAppLockStore.getState().setIsLocked(true);
  }, [isActive, timeout]);

  // Only a lock that was in force is taken down: at start the stored one must outlast the moment
  // in which it is not yet known whether a wallet exists.
  const wasActive = useRef(false);
  useEffect(() => {
    if (wasActive.current && !isActive) {
      openLock();
      useAppLockStore.getState().setShowPrivacyOverlay(false);
    }
    wasActive.current = isActive;
  }, [isActive]);

  const unlockOnceLocked = useEffectEvent(unlock);
  useEffect(() => {
    if (isLockShown) void unlockOnceLocked();
  }, [isLockShown]);

  return { isLockShown, isMaskShown, unlock };
}

function followAppState(): () => void {
  let previous = trueAppState.current();
  return trueAppState.subscribe((status: AppStatus) => {
    const { setLastBackgroundedAtMs, setShowPrivacyOverlay } = useAppLockStore.getState();
    setShowPrivacyOverlay(status !== 'active');
    if (status === 'background' && previous !== 'background')
      setLastBackgroundedAtMs(clock.phoneNow());
    if (status === 'active') comeToFront();
    previous = status;
  });
}

function comeToFront(): void {
  const { timeout, lastBackgroundedAtMs, isLocked, ...lock } = useAppLockStore.getState();
  if (shouldRequireUnlockOnResume(timeout, lastBackgroundedAtMs, clock.phoneNow())) {
    lock.setIsLocked(true);
  } else if (!isLocked) {
    // Or a crash in front of the user would count as a long absence.
    lock.setLastBackgroundedAtMs(null);
  }
}

function openLock(): void {
  const { setLastBackgroundedAtMs, setIsLocked } = useAppLockStore.getState();
  setLastBackgroundedAtMs(null);
  setIsLocked(false);
}

/** Gives a function that asks for the device's owner; while it asks, further calls do nothing. */
function useUnlock(): () => Promise<void> {
  const t = useT();
  const { runAlone } = useRunAlone();
  const ask = async () => {
    const { kind } = await authenticateDeviceOwner({
      promptMessage: t('wallet.appLockTitle'),
      cancelLabel: t('common.cancel'),
      fallbackLabel: t('wallet.appLockUseDevicePasscode'),
    });
    if (kind === 'cancelled') return;
    // Without any owner check on the device nobody could ever get in again.
    if (kind === 'unavailable') useAppLockStore.getState().setTimeout('off');
    openLock();
  };
  return () => runAlone(ask);
}
