/*
 * Deletes a wallet in steps, with `step` telling which dialog is due and null meaning none.
 * Confirming the warning tries biometrics where the wallet has them and deletes at once if they
 * succeed; otherwise `step` names the credential to ask for, and `confirmCredential` checks it
 * before deleting. Both go through `run`, which lets one piece of work run at a time and turns an
 * error into a toast.
 */
import { useState } from 'react';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { showToast } from '@/ui/toast/toasts';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import type { WalletRow } from '@/wallet/db/schema';
import { validateWalletPassword } from '@/wallet/vault/legacyPassword';
import { unlockWithBiometrics, unlockWithPin } from '@/wallet/vault/unlockWallet';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { deleteWalletAndReselect } from './deleteWalletAndReselect';

type DeleteStep = 'warning' | 'pin' | 'legacyPassword';

const TOAST_MS = 3000;
/**
 * An older wallet's wrong password is thrown as 'WRONG_PIN' too, so it gets the same text.
 */
const WRONG_CREDENTIAL = ['WRONG_PIN', 'PIN_NOT_CONFIGURED'];

/** The warning, the proof that the wallet is the user's, the deletion. */
export function useDeleteWallet(wallet: WalletRow | undefined) {
  const [step, setStep] = useState<DeleteStep | null>(null);
  const { isRunning: isDeleting, isBusy, runAlone } = useRunAlone();

  async function run(work: (walletId: string) => Promise<void>): Promise<void> {
    if (wallet) await runAlone(() => work(wallet.id).catch(tellFailure));
  }

  // The step is cleared only after the deletion: if that throws after a typed credential, the
  // dialog stays open for another try.
  async function finish(walletId: string) {
    await deleteWalletAndReselect(walletId);
    setStep(null);
    goBackOrHome();
  }

  return {
    step,
    isDeleting,
    request: () => {
      if (wallet && !isBusy()) setStep('warning');
    },
    /** Not while the wallet is being deleted: a closed dialog would look like a way out. */
    cancel: () => {
      if (!isBusy()) setStep(null);
    },
    confirmWarning: () =>
      run(async (walletId) => {
        // Closes the warning before the biometric prompt appears.
        setStep(null);
        const credential = await askForBiometrics(walletId);
        if (credential === 'none') await finish(walletId);
        else setStep(credential);
      }),
    confirmCredential: (credential: string) =>
      run(async (walletId) => {
        await requireCredential(walletId, credential);
        await finish(walletId);
      }),
  };
}

/** Gives what must still be asked for. */
async function askForBiometrics(walletId: string): Promise<'none' | 'pin' | 'legacyPassword'> {
  const security = await getWalletSecurityInfo(walletId);
  if (!security.isV2) return 'legacyPassword';
  // A prompt that fails or is cancelled counts as no key and falls through to the PIN.
  if (security.hasBiometrics && (await unlockWithBiometrics(walletId).catch(() => null))) {
    return 'none';
  }
  if (security.hasPin) return 'pin';
  // Without a PIN to fall back on the flow ends here, with the general failure toast.
  throw new Error('DEVICE_OWNER_CHECK_FAILED');
}

async function requireCredential(walletId: string, credential: string): Promise<void> {
  const { isV2 } = await getWalletSecurityInfo(walletId);
  if (isV2) {
    await unlockWithPin(walletId, credential);
    return;
  }
  // This check reports a wrong password in its result, so it is turned into an error that stops
  // the deletion.
  const { success } = await validateWalletPassword({ walletId, password: credential });
  if (!success) throw new Error('WRONG_PIN');
}

function tellFailure(error: unknown): void {
  const isWrong = error instanceof Error && WRONG_CREDENTIAL.includes(error.message);
  const key: MessageKey = isWrong ? 'common.invalidPassword' : 'wallet.deleteWalletFailed';
  showToast({ message: t(key), action: 'error', duration: TOAST_MS });
}
