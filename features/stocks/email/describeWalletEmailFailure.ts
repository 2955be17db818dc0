/*
 * Turns whatever was thrown while sending or verifying a code into a message key and the action
 * that helps. The reason given by the service counts first, then known error codes and messages,
 * and last a fallback that depends on the stage. The fallback marks failures that aren't outages
 * as unexpected.
 */
import { isRecord } from '@/api/isRecord';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { isAuthError, WalletCoreApiError } from '@/api/wallet-core/errors';
import type { MessageKey } from '@/ui/i18n/messageKeys';

/** What a failure tells the user, and what helps. */
export interface WalletEmailFailure {
  key: MessageKey;
  /** "blocked": nothing does. */
  action: 'retry' | 'edit' | 'reload' | 'reopen' | 'blocked';
  /** By which support finds the request. */
  reference?: string;
  /** The app has no explanation for it. */
  unexpected?: true;
}

export type EmailStage = 'send' | 'verify';

const REASONS: Readonly<Record<string, WalletEmailFailure>> = {
  email_domain_unsupported: { key: 'pelvastra.emailDomainUnsupported', action: 'retry' },
  email_in_use: { key: 'pelvastra.emailInUse', action: 'edit' },
  wallet_already_bound: { key: 'pelvastra.emailWalletBound', action: 'reload' },
  email_binding_unresolved: { key: 'pelvastra.emailBindingUnresolved', action: 'edit' },
  verified_wallet_required: { key: 'pelvastra.emailWalletRequired', action: 'reopen' },
  device_proof_required: { key: 'pelvastra.emailDeviceProofFailed', action: 'reopen' },
  rate_limited: { key: 'pelvastra.emailRateLimited', action: 'retry' },
  invalid_code: { key: 'pelvastra.emailInvalidCode', action: 'retry' },
  delivery_failed: { key: 'pelvastra.emailDeliveryFailed', action: 'retry' },
};
/**
 * Compared with the whole message, so an error that only contains one of these isn't matched.
 */
const SESSION_MESSAGES = [
  'Wallet session changed',
  'PELVASTRA_WALLET_SESSION_CHANGED',
  'WALLET_DEVICE_PROOF_SESSION_REQUIRED',
  'WALLET_DEVICE_PROOF_SESSION_INVALID',
];
const OUTAGES: readonly unknown[] = [502, 503, 504];

export function describeWalletEmailFailure(
  failure: unknown,
  stage: EmailStage,
): WalletEmailFailure {
  const { code, requestId, data } = failure instanceof WalletCoreApiError ? failure : {};
  const reason = isRecord(data) ? data.reason : undefined;
  // The pattern needs at least one character, so a missing request id gives no reference, and
  // neither does one with spaces or over 64 characters. Spreading the empty object then adds no
  // key.
  const reference = /^[\w-]{1,64}$/.test(requestId ?? '') ? { reference: requestId } : {};
  if (reason === 'email_mismatch') {
    return stage === 'verify'
      ? { key: 'pelvastra.emailVerifyMismatch', action: 'edit' }
      : { key: 'pelvastra.emailMismatch', action: 'retry' };
  }
  // hasOwn keeps inherited names out: a reason of "toString" would otherwise find a function in
  // place of a failure.
  if (typeof reason === 'string' && Object.hasOwn(REASONS, reason)) {
    const known = REASONS[reason] as WalletEmailFailure;
    return reason === 'email_binding_unresolved' ? { ...known, ...reference } : known;
  }
  const explained = explain(failure, code);
  if (explained) return explained;

  const isOutage = reason === 'test_unavailable' || OUTAGES.includes(code);
  const unexpected = isOutage ? {} : ({ unexpected: true } as const);
  // The service may have accepted the code before the failure, so the state is loaded again
  // instead of the code being retried. A 503 gives "reload" when verifying but "retry" when
  // sending, both without the unexpected mark; a 500 has the same actions with it.
  if (stage === 'verify') {
    return { key: 'pelvastra.emailResultUnknown', action: 'reload', ...reference, ...unexpected };
  }
  const key = isOutage ? 'pelvastra.emailServiceUnavailable' : 'pelvastra.emailSendUnknown';
  return { key, action: 'retry', ...reference, ...unexpected };
}

function explain(failure: unknown, code: unknown): WalletEmailFailure | null {
  const message = failure instanceof Error ? failure.message : '';
  if (code === WalletCoreErrorCode.OperationFrequent || code === 429) {
    return { key: 'pelvastra.emailRateLimited', action: 'retry' };
  }
  // Stands before the session check, so a disabled account is told that it is blocked and isn't
  // sent to reopen a session.
  if (code === WalletCoreErrorCode.AccountDisabled) {
    return { key: 'pelvastra.emailSessionUnavailable', action: 'blocked' };
  }
  if (message === 'PELVASTRA_EMAIL_INVALID') {
    return { key: 'pelvastra.emailMismatch', action: 'retry' };
  }
  if (message === 'PELVASTRA_EMAIL_CODE_INVALID') {
    return { key: 'pelvastra.emailInvalidCode', action: 'retry' };
  }
  if (isAuthError(failure) || SESSION_MESSAGES.includes(message)) {
    return { key: 'pelvastra.emailSessionChanged', action: 'reopen' };
  }
  const isRefused =
    code === WalletCoreErrorCode.OperationPermission || code === WalletCoreErrorCode.DataUndefined;
  return isRefused ? { key: 'pelvastra.emailAuthorizationFailed', action: 'reopen' } : null;
}
