/*
 * Follows a failure from the report through its record and the dialog to the copied text. The
 * modules keep their state between tests, so the dialog is emptied before each one, while the
 * records pile up from test to test.
 */
import { clipboard } from '@/platform/clipboard/clipboard';
import { getRecoverableErrorDiagnostics, parseDiagnostics } from './diagnostics';
import { classifyError, fingerprintError } from './errorIdentity';
import { copyRecoveryDetails, runRecoverableAction } from './recoverableActions';
import { dismissRecoveryDialog, getRecoveryDialog } from './recoveryDialog';
import { reportRecoverableError } from './reportRecoverableError';

beforeEach(dismissRecoveryDialog);

test('one error object is one failure under each code', () => {
  const error = new TypeError('broken');
  // A relative count, which holds while the list stays under its limit: from 19 records on, two
  // additions would no longer show as two.
  const count = getRecoverableErrorDiagnostics().length;
  const failure = reportRecoverableError(error, 'APP-MEDIA-001');
  expect(reportRecoverableError(error, 'APP-MEDIA-001')).toBe(failure);
  // The unknown code falls back to the root code, under which this error has not been reported
  // yet, so a second record is made.
  expect(reportRecoverableError(error, 'no such code').code).toBe('APP-ROOT-001');
  expect(getRecoverableErrorDiagnostics()).toHaveLength(count + 2);
  // A string cannot be a WeakMap key, so the same text makes two failures.
  expect(reportRecoverableError('text', 'APP-PAGE-001').reference).not.toBe(
    reportRecoverableError('text', 'APP-PAGE-001').reference,
  );
});

test('a fingerprint is taken of plain errors only', () => {
  class AppError extends Error {}
  expect([classifyError(new AppError('x')), fingerprintError(new AppError('x'))]).toEqual([
    'Error',
    'unknown',
  ]);
  expect(fingerprintError(new TypeError('x'))).toMatch(/^[0-9a-f]{24}$/);
  expect([classifyError('x'), fingerprintError('x')]).toEqual(['Unknown', 'unknown']);
});

test('a failing action shows its failure; the first one stays until it is dismissed', async () => {
  // Throws to show that a broken fallback neither rejects the call nor replaces the failure in the
  // dialog.
  const onFailure = jest.fn(() => {
    throw new Error('fallback');
  });
  const fail = () => Promise.reject(new Error('action'));
  await expect(runRecoverableAction('APP-CALL-001', fail, onFailure)).resolves.toBeUndefined();
  const first = getRecoveryDialog();
  expect(onFailure).toHaveBeenCalledWith(first);
  await runRecoverableAction('APP-VOICE-001', fail);
  expect(getRecoveryDialog()).toBe(first);
  await expect(runRecoverableAction('APP-CALL-001', () => 7)).resolves.toBe(7);
});

test('the copied details say what kind of error it was, as long as its record is kept', async () => {
  // The message is a marker: finding it in the copied text would mean that error text gets out.
  const failure = reportRecoverableError(new RangeError('secret words'), 'APP-PAGE-001');
  await copyRecoveryDetails(failure);
  const copied = await clipboard.read();
  expect(JSON.parse(copied)).toMatchObject({ ...failure, errorKind: 'RangeError' });
  expect(copied).not.toContain('secret');

  // Twenty newer records push this one out, so its kind can no longer be looked up. Numbers are
  // not remembered, so each makes a record of its own.
  for (let index = 0; index < 20; index += 1) reportRecoverableError(index, 'APP-PAGE-001');
  expect(getRecoverableErrorDiagnostics()).toHaveLength(20);
  await copyRecoveryDetails(failure);
  expect(JSON.parse(await clipboard.read())).toMatchObject({ errorKind: 'Unknown' });
});

test('stored records that do not fit are dropped', () => {
  const good = {
    code: 'APP-PAGE-001',
    reference: 'ERR-M5D4RUO0-1',
    occurredAt: '2025-01-01T00:00:00.000Z',
    errorKind: 'Error',
    fingerprint: 'a'.repeat(24),
  };
  // Each change breaks one field: a code outside the list, small letters in the reference, a time
  // without milliseconds, a kind outside the fixed names.
  const changed = [
    { code: 'APP-NONE-001' },
    { reference: 'ERR-m5-1' },
    { occurredAt: '2025-01-01T00:00:00Z' },
    { errorKind: 'AppError' },
  ].map((change) => ({ ...good, ...change }));
  // Of the six entries one remains, with its unfit fingerprint replaced and the extra field gone.
  expect(parseDiagnostics([null, ...changed, { ...good, fingerprint: 'x', extra: 1 }])).toEqual([
    { ...good, fingerprint: 'unknown' },
  ]);
  expect(parseDiagnostics('no list')).toEqual([]);
});
