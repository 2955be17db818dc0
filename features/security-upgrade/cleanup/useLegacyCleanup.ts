/*
 * Gets the wallet's master key, by biometrics where the wallet has them and by passcode otherwise,
 * and passes it to the cleanup. The outcome lands in flags that the page turns into dialogs. Both
 * entry points go through one `runAlone`, which also supplies `isBusy`.
 */
import { useState } from 'react';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { isWrongPin } from '@/wallet/vault/isWrongPin';
import { completeLegacyCleanup } from '@/wallet/vault/legacyCleanup';
import { unlockWithBiometrics, unlockWithPin } from '@/wallet/vault/unlockWallet';

export interface UpgradedWallet {
  walletId: string;
  hasBiometrics: boolean;
  hasPin: boolean;
}

/** Ends an interrupted upgrade: the new key must open the wallet before the old ones go. */
export function useLegacyCleanup({ walletId, hasBiometrics, hasPin }: UpgradedWallet) {
  const { isRunning: isBusy, runAlone } = useRunAlone();
  const [isAskingForPin, setIsAskingForPin] = useState(false);
  const [errorKey, setErrorKey] = useState<MessageKey | null>(null);
  const [isDone, setIsDone] = useState(false);

  // Catches nothing from the cleanup itself: each caller decides what a failure leads to.
  async function cleanUp(masterKey: string) {
    await completeLegacyCleanup({ walletId, masterKey });
    // The old keys are gone by now, so a cache that fails to reload must not turn a finished
    // cleanup into an error.
    await loadWalletCache().catch(() => undefined);
    setIsDone(true);
  }

  async function start() {
    if (!hasBiometrics) return setIsAskingForPin(true);
    try {
      const masterKey = await unlockWithBiometrics(walletId);
      // No key and no error still leaves the passcode to try. A wallet without one just stays on
      // the page.
      if (masterKey) await cleanUp(masterKey);
      else setIsAskingForPin(hasPin);
    } catch {
      // Also reached when the cleanup fails after biometrics gave the key, so the passcode is a
      // second try for that too.
      if (hasPin) setIsAskingForPin(true);
      else setErrorKey('wallet.upgradeSecurityCleanupFailed');
    }
  }

  async function confirmPin(pin: string) {
    // Closed before the slow unlocking, so that an error message doesn't meet an open passcode
    // dialog.
    setIsAskingForPin(false);
    try {
      await cleanUp(await unlockWithPin(walletId, pin));
    } catch (error) {
      setErrorKey(
        isWrongPin(error) ? 'common.invalidPassword' : 'wallet.upgradeSecurityCleanupFailed',
      );
    }
  }

  return {
    isBusy,
    isDone,
    errorKey,
    isAskingForPin,
    start: () => runAlone(start),
    confirmPin: (pin: string) => runAlone(() => confirmPin(pin)),
    closePinDialog: () => setIsAskingForPin(false),
    closeError: () => setErrorKey(null),
  };
}
