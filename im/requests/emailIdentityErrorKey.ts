import type { MessageKey } from '@/ui/i18n/messageKeys';

/** The user's own doing, or no longer of interest. */
const SILENT = /^NATIVE_IM_(AUTH_CANCELLED|IDENTITY_STALE)$/;
/** By what the app's own codes and the service's messages contain; the first that fits counts. */
const KEYS: readonly (readonly [RegExp, MessageKey])[] = [
  [/EMAIL_UNAVAILABLE/, 'social.emailUnavailable'],
  [/EMAIL_CODE_EXPIRED/, 'social.emailCodeExpired'],
  [/EMAIL_CODE_INVALID|EMAIL_INVALID_CODE/, 'social.emailCodeInvalid'],
  [/EMAIL_ALREADY_CONNECTED/, 'social.emailAlreadyConnected'],
  [/EMAIL_ALREADY_BOUND/, 'social.emailAlreadyBound'],
  [/EMAIL_RECOVERY_UNAVAILABLE/, 'social.emailRecoveryUnavailable'],
  [/EMAIL_RATE_LIMITED/, 'social.emailRateLimited'],
  [/EMAIL_CONFLICT/, 'social.emailConflict'],
  [/EMAIL_INVALID_EMAIL|^NATIVE_IM_EMAIL_INVALID$/, 'social.emailInvalid'],
  [/WALLET_CANNOT_SIGN|WALLET_ADDRESS_MISSING/, 'social.emailWalletRequired'],
];

/** What a failure of the e-mail identity means to the user; null when there is nothing to say. */
export function emailIdentityErrorKey(error: unknown): MessageKey | null {
  const message = error instanceof Error ? error.message : '';
  if (SILENT.test(message)) return null;
  return KEYS.find(([pattern]) => pattern.test(message))?.[1] ?? 'social.emailRequestFailed';
}
