/*
 * Holds the values offered for slow mode and invite expiry, and turns a value into its text for
 * rows and sheets.
 */
import type { Translate } from '@/ui/i18n/t';

export type PolicyChoiceMode = 'slow' | 'invites';

/** In seconds and hours. */
export const POLICY_CHOICES: Readonly<Record<PolicyChoiceMode, readonly number[]>> = {
  slow: [0, 5, 30, 60],
  invites: [1, 24, 72, 168],
};

/**
 * Zero has a text of its own only for slow; other values go into the message as they are.
 */
export function describePolicyChoice(t: Translate, mode: PolicyChoiceMode, value: number): string {
  if (mode === 'invites') return t('imGovernance.inviteExpiryValue', { hours: value });
  return value === 0 ? t('imGovernance.slowOff') : t('imGovernance.slowValue', { seconds: value });
}
