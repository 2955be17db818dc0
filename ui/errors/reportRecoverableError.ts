/*
 * Turns a thrown value and a code into a frozen failure with a reference, sends it to the log and
 * stores its record. The failure is remembered by error object and code before it is sent, so two
 * places that meet the same error under one code share one reference. A log call that throws does
 * not keep the record from being stored.
 */
import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import { storeDiagnostic } from './diagnostics';
import { classifyError, fingerprintError } from './errorIdentity';
import {
  isRecoverableErrorCode,
  type RecoverableErrorCode,
  type RecoverableFailure,
} from './recoverableError';

let reportCount = 0;
/**
 * Weak keys let an error be freed once nothing else holds it.
 */
const reported = new WeakMap<object, Map<RecoverableErrorCode, RecoverableFailure>>();

/** Reports and records a failure, each error object once under each code; shows nothing. */
export function reportRecoverableError(error: unknown, code: string): RecoverableFailure {
  const knownCode = isRecoverableErrorCode(code) ? code : 'APP-ROOT-001';
  const failures = failuresOf(error);
  const earlier = failures?.get(knownCode);
  if (earlier) return earlier;

  const failure = createFailure(knownCode);
  failures?.set(knownCode, failure);
  try {
    captureError(error, {
      operation: 'recoverable_error',
      error_code: failure.code,
      error_reference: failure.reference,
    });
  } catch {
    // The user's way on must not depend on the report.
  }
  storeDiagnostic({
    ...failure,
    errorKind: classifyError(error),
    fingerprint: fingerprintError(error),
  });
  return failure;
}

/**
 * Null stands for a primitive, which a WeakMap cannot take as a key; each report of one is a new
 * failure.
 */
function failuresOf(error: unknown) {
  const isObject = (typeof error === 'object' && error !== null) || typeof error === 'function';
  if (!isObject) return null;
  const failures = reported.get(error) ?? new Map<RecoverableErrorCode, RecoverableFailure>();
  reported.set(error, failures);
  return failures;
}

function createFailure(code: RecoverableErrorCode): RecoverableFailure {
  const now = clock.now();
  // Keeps references apart within one millisecond: the 36th report ends in -10, which is 36 in
  // base 36.
  reportCount += 1;
  return Object.freeze({
    code,
    reference: `ERR-${now.toString(36)}-${reportCount.toString(36)}`.toUpperCase(),
    occurredAt: new Date(now).toISOString(),
  });
}
