/*
 * Holds the rules of the passcode flow as plain data and pure functions: which steps a mode has
 * and in which order, what a step says and when it may be left. State is kept by the hook that
 * runs the flow.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { PASSCODE_MIN_LENGTH } from '@/ui/secure/passcodeRules';

/** "set" gives a wallet its first passcode; "change" replaces one. */
export type PasscodeMode = 'set' | 'change';

export type PasscodeStep = 'current' | 'new' | 'confirm';

export type PasscodeEntries = Readonly<Record<PasscodeStep, string>>;

export const NO_ENTRIES: PasscodeEntries = { current: '', new: '', confirm: '' };

/**
 * The tuple type demands at least one step, so STEPS[mode][0] is always defined.
 */
export const STEPS: Readonly<Record<PasscodeMode, readonly [PasscodeStep, ...PasscodeStep[]]>> = {
  set: ['new', 'confirm'],
  change: ['current', 'new', 'confirm'],
};

export const STEP_TEXTS: Readonly<Record<PasscodeStep, { title: MessageKey; hint: MessageKey }>> = {
  current: {
    title: 'wallet.currentPasscodeLabel',
    hint: 'wallet.currentPasscodePlaceholder',
  },
  new: { title: 'wallet.newPasscodeLabel', hint: 'wallet.newPasscodePlaceholder' },
  confirm: {
    title: 'wallet.confirmNewPasscodeLabel',
    hint: 'wallet.confirmNewPasscodePlaceholder',
  },
};

/**
 * A current passcode is judged by its length alone; whether it is right shows only on submit.
 */
export function canLeaveStep(step: PasscodeStep, entries: PasscodeEntries): boolean {
  if (entries[step].length < PASSCODE_MIN_LENGTH) return false;
  return step !== 'confirm' || entries.confirm === entries.new;
}

/** Undefined on the first step: going back leaves the page. */
export function previousStep(mode: PasscodeMode, step: PasscodeStep): PasscodeStep | undefined {
  // For the first step the index is 0 - 1 = -1, which reads as undefined.
  return STEPS[mode][STEPS[mode].indexOf(step) - 1];
}
