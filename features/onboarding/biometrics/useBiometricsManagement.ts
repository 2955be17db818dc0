/*
 * Turns biometric protection of the selected wallet on or off. Opening the dialog chooses the
 * action; confirming it with a passcode closes the dialog, unlocks the master key and then binds
 * or unbinds. Success or an error becomes an outcome to show, while a refused device prompt ends
 * without one. The device state is read once at mount.
 */
import { useEffect, useState } from 'react';
import { useWalletSecurityStatus } from '@/features/settings/useWalletSecurityStatus';
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { isWrongPin } from '@/wallet/vault/isWrongPin';
import { unlockWithPin } from '@/wallet/vault/unlockWallet';
import { bindBiometrics, unbindBiometrics } from '@/wallet/vault/walletProtection';
import { type BiometricDeviceState, detectDeviceState } from './detectDeviceState';

type BiometricsAction = 'enable' | 'disable';

interface Outcome {
  isError: boolean;
  message: MessageKey;
}

const TEXTS: Readonly<Record<BiometricsAction, { done: MessageKey; failed: MessageKey }>> = {
  enable: { done: 'wallet.biometricsEnableSuccess', failed: 'wallet.biometricsEnableFailed' },
  disable: { done: 'wallet.biometricsDisableSuccess', failed: 'wallet.biometricsDisableFailed' },
};

/** Device verification of the selected wallet. Both ways ask for its passcode. */
export function useBiometricsManagement() {
  const t = useT();
  const { selectedWalletId } = useWalletSession();
  const security = useWalletSecurityStatus(selectedWalletId);
  // Starts as 'no-hardware' and stays so if detection fails, since the rejection below is
  // swallowed.
  const [device, setDevice] = useState<BiometricDeviceState['kind']>('no-hardware');
  const [dialog, setDialog] = useState<BiometricsAction | null>(null);
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const { isRunning, runAlone } = useRunAlone();

  useEffect(() => {
    detectDeviceState().then(
      ({ kind }) => setDevice(kind),
      () => undefined,
    );
  }, []);

  const run = async (action: BiometricsAction, walletId: string, pin: string) => {
    // The action and wallet id arrive as arguments, so closing the dialog here does not lose them;
    // the device prompt comes after it.
    setDialog(null);
    try {
      if (await change(action, walletId, pin)) {
        // The status is refreshed before success is announced, so the message does not appear
        // ahead of it. If the refresh throws, the failed text is shown although the change has
        // been made.
        await security.refresh();
        setOutcome({ isError: false, message: TEXTS[action].done });
      }
    } catch (error) {
      // A wrong passcode gets its own message; other errors get the failed text of the action.
      const message = isWrongPin(error) ? 'common.invalidPassword' : TEXTS[action].failed;
      setOutcome({ isError: true, message });
    }
  };

  /** False when the user has refused the biometric check. */
  const change = async (action: BiometricsAction, walletId: string, pin: string) => {
    // Comes first for both actions: a wrong passcode throws before any prompt or change, and
    // binding and unbinding both need the master key.
    const masterKey = await unlockWithPin(walletId, pin);
    if (action === 'disable') {
      await unbindBiometrics(walletId, masterKey);
      return true;
    }
    const isVerified = await deviceOwner.verifyBiometrics({
      title: t('wallet.biometricsEnablePrompt'),
      cancelLabel: t('common.cancel'),
    });
    // Binding waits for a successful check, so a refusal leaves the wallet as it was.
    if (isVerified) await bindBiometrics(walletId, masterKey);
    return isVerified;
  };

  return {
    security,
    device,
    isRunning,
    dialog,
    openDialog: setDialog,
    closeDialog: () => setDialog(null),
    confirm: (pin: string) => {
      // Without an open dialog or a selected wallet the passcode is ignored. Both values are taken
      // now, before run() clears the dialog.
      if (dialog && selectedWalletId) void runAlone(() => run(dialog, selectedWalletId, pin));
    },
    outcome,
    closeOutcome: () => setOutcome(null),
  };
}
