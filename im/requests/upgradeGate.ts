import { appInfo } from '@/platform/app-info/appInfo';
import { createSignal } from '@/platform/signal/createSignal';

const UPGRADE_DEMAND = /\bSOCIAL_APP_UPGRADE_REQUIRED\b/;
const VERSION = /^(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)$/;

let isUpgradeDemanded = false;
const demands = createSignal();

/** Whether messaging is out of service until the app is updated; once so, it stays so until the app ends. */
export function requiresNativeImUpgrade(): boolean {
  return isUpgradeDemanded || !supportsProductionSelfHostedIm(appInfo.nativeVersion);
}

export const subscribeNativeImUpgrade = demands.subscribe;

/** Takes messaging out of service when the failure says that the app is too old, and tells whether it did. */
export function recordNativeImUpgradeError(failure: unknown): boolean {
  if (!(failure instanceof Error) || !UPGRADE_DEMAND.test(failure.message)) return false;
  isUpgradeDemanded = true;
  demands.emit();
  return true;
}

/** The service speaks with apps above 2.5.0. */
export function supportsProductionSelfHostedIm(version: string | null | undefined): boolean {
  const [major, minor, patch] =
    VERSION.exec(version ?? '')
      ?.slice(1)
      .map(Number) ?? [];
  if (major === undefined || minor === undefined || patch === undefined) return false;
  if (![major, minor, patch].every(Number.isSafeInteger)) return false;
  if (major !== 2) return major > 2;
  return minor === 5 ? patch > 0 : minor > 5;
}
