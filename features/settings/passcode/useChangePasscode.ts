import { useState } from 'react';
import type { MessageKey } from '@/ui/i18n/messages';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { isWrongPin } from '@/wallet/vault/isWrongPin';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import { bindPin, changePin } from '@/wallet/vault/walletProtection';
import {
  canLeaveStep,
  NO_ENTRIES,
  type PasscodeEntries,
  type PasscodeMode,
  type PasscodeStep,
  previousStep,
  STEPS,
} from './passcodeSteps';

/** The steps of one passcode change. What is typed lives only in the memory of this hook. */
export function useChangePasscode(walletId: string | undefined, mode: PasscodeMode) {
  const [entries, setEntries] = useState(NO_ENTRIES);
  const [position, setPosition] = useState({ mode, step: STEPS[mode][0] });
  const { isRunning: isSubmitting, runAlone } = useRunAlone();
  const [errorKey, setErrorKey] = useState<MessageKey>();
  const [successKey, setSuccessKey] = useState<MessageKey>();

  // The mode is known for certain only once the wallet's status is loaded.
  const step = position.mode === mode ? position.step : STEPS[mode][0];
  const goTo = (next: PasscodeStep) => setPosition({ mode, step: next });
  const setEntry = (entry: PasscodeStep, text: string) =>
    setEntries((typed) => ({ ...typed, [entry]: text }));

  const submit = async () => {
    if (!walletId) return;
    try {
      setSuccessKey(await savePasscode(walletId, mode, entries));
    } catch (error) {
      if (isWrongPin(error)) {
        setErrorKey('common.invalidPassword');
        setEntry('current', '');
        goTo('current');
      } else {
        setErrorKey('wallet.changePasscodeFailed');
      }
    }
  };

  return {
    step,
    entries,
    isSubmitting,
    errorKey,
    successKey,
    type: (text: string) => setEntry(step, text),
    goOn: () => {
      if (isSubmitting || !canLeaveStep(step, entries)) return;
      if (step === 'confirm') void runAlone(submit);
      else goTo(step === 'current' ? 'new' : 'confirm');
    },
    goBack: () => {
      const previous = previousStep(mode, step);
      if (!previous) return goBackOrHome();
      setEntry(step, '');
      goTo(previous);
    },
    closeError: () => setErrorKey(undefined),
    closeSuccess: () => {
      setSuccessKey(undefined);
      goBackOrHome();
    },
  };
}

/** Gives the message of success; none when the wallet has no biometric key to open it with. */
async function savePasscode(
  walletId: string,
  mode: PasscodeMode,
  entries: PasscodeEntries,
): Promise<MessageKey | undefined> {
  if (mode === 'change') {
    await changePin(walletId, entries.current, entries.new);
    return 'wallet.changePasscodeSuccess';
  }
  const masterKey = await unlockWithBiometrics(walletId);
  if (!masterKey) return undefined;
  await bindPin(walletId, masterKey, entries.new);
  return 'wallet.setPasscodeSuccess';
}
