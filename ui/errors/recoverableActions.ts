/*
 * Ties reporting, the dialog and the clipboard together for code that must carry on after an
 * error. An error caught by runRecoverableAction is reported first, then offered in the dialog,
 * then passed to the caller's fallback. Errors that arise on the way, in the dialog, the fallback
 * or the copying, are reported without opening a dialog.
 */
import { appInfo } from '@/platform/app-info/appInfo';
import { clipboard } from '@/platform/clipboard/clipboard';
import { getRecoverableErrorDiagnostics } from './diagnostics';
import { UNKNOWN_FINGERPRINT } from './errorIdentity';
import type { RecoverableErrorCode, RecoverableFailure } from './recoverableError';
import { openRecoveryDialog } from './recoveryDialog';
import { reportRecoverableError } from './reportRecoverableError';

/** Reports a failure and offers it to the user in the recovery dialog. */
export function notifyRecoverableError(error: unknown, code: string): RecoverableFailure {
  const failure = reportRecoverableError(error, code);
  presentRecoverableFailure(failure);
  return failure;
}

export function presentRecoverableFailure(failure: RecoverableFailure): void {
  try {
    // Opening calls the dialog's listeners directly, so an error thrown by one of them lands in
    // this catch.
    openRecoveryDialog(failure);
  } catch (error) {
    reportRecoverableError(error, 'APP-PAGE-001');
  }
}

/** Runs an action whose failure the app survives; never rejects. */
export async function runRecoverableAction<Result>(
  code: RecoverableErrorCode,
  action: () => Result | Promise<Result>,
  onFailure?: (failure: RecoverableFailure) => void,
): Promise<Result | undefined> {
  try {
    // Without the await, a rejected promise would leave the try block and skip the catch.
    return await action();
  } catch (error) {
    const failure = notifyRecoverableError(error, code);
    try {
      onFailure?.(failure);
    } catch (fallbackError) {
      reportRecoverableError(fallbackError, code);
    }
    // An action may itself yield undefined, so a caller that must tell the two apart needs
    // onFailure.
    return undefined;
  }
}

/** What a user sends to support; holds no text of the error itself. */
export async function copyRecoveryDetails(failure: RecoverableFailure): Promise<void> {
  try {
    // The failure carries no kind or fingerprint; they come from the record with the same
    // reference, if it is still kept.
    const record = getRecoverableErrorDiagnostics().find(
      ({ reference }) => reference === failure.reference,
    );
    const details = {
      code: failure.code,
      reference: failure.reference,
      occurredAt: failure.occurredAt,
      errorKind: record?.errorKind ?? 'Unknown',
      fingerprint: record?.fingerprint ?? UNKNOWN_FINGERPRINT,
      platform: 'android',
      appVersion: appInfo.nativeVersion,
      buildVersion: appInfo.versionCode,
    };
    await clipboard.write(JSON.stringify(details, null, 2));
  } catch (error) {
    reportRecoverableError(error, 'APP-PAGE-001');
  }
}
