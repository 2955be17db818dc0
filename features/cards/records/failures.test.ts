/*
 * Pins the path from a caught error to the code it is shown by, and from that code to the key of
 * its text. The table runs both steps for each error, so a row fails if either step changes.
 */
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { ucardDisplayFailureReason, ucardErrorKey } from './failures';

/**
 * Without a reason the last argument is undefined, so such an error stands for a refusal that
 * gives no reason.
 */
const refused = (code: number, reason?: string, message = 'no') =>
  new WalletCoreApiError(code, message, undefined, reason && { reason });
const signing = (cause: Error) => new Error('BOX_PAYMENT_SIGNING_FAILED', { cause });

// Lower-case reasons miss the pattern, and a service error's message is not read as a code: both
// end as 'UCARD_REQUEST_FAILED'.
test.each([
  [refused(500, 'UCARD_NOT_OPEN'), 'UCARD_NOT_OPEN', 'notOpen'],
  [refused(409, 'ucard_not_open'), 'UCARD_REQUEST_FAILED', 'generic'],
  [refused(401), 'UCARD_AUTH_REQUIRED', 'authentication'],
  [refused(429), 'UCARD_RATE_LIMITED', 'rateLimited'],
  [refused(500, undefined, 'UCARD_NOT_OPEN'), 'UCARD_REQUEST_FAILED', 'generic'],
  [new Error('WRONG_PIN'), 'WRONG_PIN', 'credential'],
  [new Error('UCARD_INVALID_RESPONSE'), 'UCARD_INVALID_RESPONSE', 'generic'],
  [new TypeError('Network request failed'), 'UCARD_REQUEST_FAILED', 'generic'],
  [signing(new Error('RECOVERY_NONCE_CHANGED')), 'RECOVERY_NONCE_CHANGED', 'pending'],
  [signing(new Error('no route to host')), 'BOX_PAYMENT_SIGNING_FAILED', 'generic'],
])('%s is told as %s', (error, code, key) => {
  expect(ucardDisplayFailureReason(error)).toBe(code);
  expect(ucardErrorKey(code)).toBe(key);
});

// A plain object would find 'constructor' on its prototype; the lookup in a Map does not.
test('names that every object has are no codes', () => {
  expect([ucardErrorKey('constructor'), ucardErrorKey(null)]).toEqual(['generic', 'generic']);
});
