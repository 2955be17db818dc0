import { captureError } from '@/api/log/captureError';
import { annotateErrorStep, buildWalletErrorMeta } from '@/api/log/errorMeta';
import type { UpdateInfo } from '@/wallet/store/updateInfo';
import { queueCapturedClientEvent } from './telemetry/clientEvents';
import { checkAppVersion } from './updates/checkAppVersion';
import { checkOtaUpdate, downloadAndReloadOtaUpdate } from './updates/otaUpdate';

/** What the user may be offered. */
export type UpdateOutcome =
  { type: 'package'; info: UpdateInfo } | { type: 'ota'; updateId: string } | { type: 'none' };

type ReportFailure = (error: unknown) => void;

/** The check that the app makes by itself: an over-the-air update that was put off is no news. */
export function runStartupUpdateCheck(dismissedId: string | null): Promise<UpdateOutcome> {
  const report = reportAs('startup_version_check');
  return findUpdate('startup_version_check', dismissedId, report);
}

/** The check that the user asks for; the caller reports its failure. */
export function runManualUpdateCheck(): Promise<UpdateOutcome> {
  return findUpdate('manual_version_check', null, () => {});
}

/** An over-the-air update goes before a package, unless that is forced. */
async function findUpdate(
  versionStep: string,
  dismissedId: string | null,
  report: ReportFailure,
): Promise<UpdateOutcome> {
  const info = await runStep(versionStep, report, checkAppVersion);
  const packageOutcome: UpdateOutcome = info ? { type: 'package', info } : { type: 'none' };
  if (info?.updateType === 'force') return packageOutcome;
  try {
    const updateId = await runStep('check_ota_update', report, checkOtaUpdate);
    const isNews = updateId !== null && updateId !== dismissedId;
    return isNews ? { type: 'ota', updateId } : packageOutcome;
  } catch (error) {
    if (info) return packageOutcome;
    throw error;
  }
}

/** The update that is still forced after the user was in the installer; null once it isn't. */
export async function recheckVersionAfterForceInstall(
  installing: UpdateInfo,
): Promise<UpdateInfo | null> {
  const step = 'force_update_recheck';
  try {
    const info = await runStep(step, reportAs(step), checkAppVersion);
    return info?.updateType === 'force' ? info : null;
  } catch {
    return installing;
  }
}

/** Ends in a new start of the app; the event of each stage is kept before the next one begins. */
export function downloadAndApplyOtaUpdate(): Promise<void> {
  return downloadAndReloadOtaUpdate(async (stage, reason_code) => {
    const properties = { type: 'ota', stage, reason_code };
    await queueCapturedClientEvent('update_flow', properties, { skipAnalytics: true });
  });
}

async function runStep<T>(step: string, report: ReportFailure, work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    annotateErrorStep(error, step);
    report(error);
    throw error;
  }
}

function reportAs(action: string): ReportFailure {
  return (error) => captureError(error, buildWalletErrorMeta(error, { module: 'update', action }));
}
