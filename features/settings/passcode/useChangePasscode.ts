/*
 * Runs the flow that sets or changes a wallet's passcode: it holds the entries, the step and the
 * messages, and hands the page the actions that move them. goOn applies the shared step rules and
 * moves ahead; on confirm it submits instead. A change is tried with the current passcode, while a
 * first passcode needs a biometric unlock. Success only sets a message, and closing that message
 * leaves the page.
 */
import { useState } from 'react';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { usePinHint } from '@/wallet/sheets/usePinHint';
import { tryPin } from '@/wallet/vault/openWithPin';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import { bindPin, changePin } from '@/wallet/vault/walletProtection';
import {
  canLeaveStep,
  NO_ENTRIES,
  type PasscodeMode,
  type PasscodeStep,
  previousStep,
  STEPS,
} from './passcodeSteps';

/** The steps of one passcode change. What is typed lives only in the memory of this hook. */
export function useChangePasscode(walletId: string | undefined, mode: PasscodeMode) {
  const [entries, setEntries] = useState(NO_ENTRIES);
  // The mode is stored beside the step so that a step from another mode counts as stale: if the
  // flow opens as "set" on new and the mode turns to "change", it starts over at current.
  const [position, setPosition] = useState({ mode, step: STEPS[mode][0] });
  const { isRunning: isSubmitting, runAlone } = useRunAlone();
  const [errorKey, setErrorKey] = useState<MessageKey>();
  const [successKey, setSuccessKey] = useState<MessageKey>();
  const pinHint = usePinHint();

  // The mode is known for certain only once the wallet's status is loaded.
  const step = position.mode === mode ? position.step : STEPS[mode][0];
  const goTo = (next: PasscodeStep) => setPosition({ mode, step: next });
  const setEntry = (entry: PasscodeStep, text: string) =>
    setEntries((typed) => ({ ...typed, [entry]: text }));

  const submit = async () => {
    if (!walletId) return;
    if (mode === 'change') return replacePasscode(walletId);
    try {
      // A false result changes nothing on the page: no success, no error, and the entries stay for
      // another try.
      if (await setFirstPasscode(walletId, entries.new)) {
        setSuccessKey('wallet.setPasscodeSuccess');
      }
    } catch {
      setErrorKey('wallet.changePasscodeFailed');
    }
  };

  const replacePasscode = async (wallet: string) => {
    const outcome = await tryPin(wallet, () => changePin(wallet, entries.current, entries.new));
    if (outcome.kind === 'opened') return setSuccessKey('wallet.changePasscodeSuccess');
    if (outcome.kind === 'failed') return setErrorKey('wallet.changePasscodeFailed');
    // A lock returns early with step and entries untouched, so confirm can be submitted again once
    // it ends. Otherwise only the current entry is emptied and asked for again; new and confirm
    // are kept.
    pinHint.show(outcome.status);
    if (outcome.kind === 'locked') return;
    setErrorKey('common.invalidPassword');
    setEntry('current', '');
    goTo('current');
  };

  return {
    step,
    entries,
    isSubmitting,
    errorKey,
    /** The attempts that are left, or how long the wallet is locked. */
    pinHint: pinHint.hint,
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
    closeError: () => {
      setErrorKey(undefined);
      // Cleared together with the error, because a wrong passcode sets both.
      pinHint.clear();
    },
    closeSuccess: () => {
      setSuccessKey(undefined);
      goBackOrHome();
    },
  };
}

/** False when the wallet has no biometric key to open it with. */
async function setFirstPasscode(walletId: string, passcode: string): Promise<boolean> {
  // An error thrown here or while binding is left to submit, which turns it into the failure
  // message.
  const masterKey = await unlockWithBiometrics(walletId);
  if (!masterKey) return false;
  await bindPin(walletId, masterKey, passcode);
  return true;
}
