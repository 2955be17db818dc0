/*
 * Turns whatever was thrown into a text key for the security screens, by the exact message of an
 * Error, and tells an HTTP 503 apart from other failures.
 */
import { isRecord } from '@/api/isRecord';
import type { AccountSecurityError } from './accountSecurityController';

const ERRORS: ReadonlyMap<unknown, AccountSecurityError> = new Map([
  ['ACCOUNT_SECURITY_PENDING_ACTION', 'accountSecurity.pendingAction'],
  ['ACCOUNT_SECURITY_SESSION_REVOKED', 'accountSecurity.sessionRevoked'],
  ['ACCOUNT_SECURITY_IDENTITY_UNAVAILABLE', 'accountSecurity.identityUnavailable'],
]);

export function explainSecurityFailure(error: unknown): AccountSecurityError {
  const message = error instanceof Error ? error.message : undefined;
  // A thrown value that is no Error looks up undefined, which the map lacks, so it gets the
  // general text.
  return ERRORS.get(message) ?? 'accountSecurity.error';
}

export function isSecurityServiceDown(error: unknown): boolean {
  return isRecord(error) && isRecord(error.httpContext) && error.httpContext.httpStatus === 503;
}
