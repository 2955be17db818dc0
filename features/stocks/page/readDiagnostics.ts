/*
 * Gathers version and provider details from the native module, letting through only values of an
 * expected form. Each field is checked and stored by itself, so a bad one is left out without
 * spoiling the others.
 */
import { isRecord } from '@/api/isRecord';
import type { StockWebViewModule } from '@/platform/stock-web-view/types';
import type { StockDiagnostics } from '../session/types';

const FAILURE_STAGES: readonly unknown[] = [
  'launch-input',
  'launch-busy',
  'authorization-task',
  'activity-start',
  'startup-timeout',
  'process-exit-timeout',
  'provider-init',
  'page-load',
  'renderer-exit',
  'session-handoff',
  'process-exit',
];

/** What the module tells of the phone; nothing that could be more than a version or a name. */
export function readStockDiagnostics(
  module: StockWebViewModule | null,
  androidApiLevel: number | undefined,
): StockDiagnostics {
  // The caller's level stands until the module tells a valid one.
  const known: StockDiagnostics = isSdk(androidApiLevel) ? { sdk: androidApiLevel } : {};
  try {
    const told = module?.getDiagnostics?.();
    if (!isRecord(told)) return known;
    const { sdk, provider, providerVersion, failureStage } = told;
    if (isSdk(sdk)) known.sdk = sdk;
    // A provider needs at least one dot: 'com.android.webview' passes, 'webview' doesn't.
    if (isText(provider, 128, /^[a-z]\w*(\.[a-z]\w*)+$/i)) known.provider = provider;
    if (isText(providerVersion, 48, /^\d+(\.\d+)*([-_][a-z\d.-]+)?$/i)) {
      known.providerVersion = providerVersion;
    }
    // The list is typed as unknown so that an unchecked value can be looked up. After a match
    // String() changes only the type.
    if (FAILURE_STAGES.includes(failureStage)) known.failureStage = String(failureStage);
  } catch {
    // What was read until then is of use.
  }
  return known;
}

function isSdk(value: unknown): value is number {
  // Number.isInteger turns down strings, so '34' is no level while 34 is.
  return Number.isInteger(value) && Number(value) >= 1 && Number(value) <= 999;
}

function isText(value: unknown, longest: number, form: RegExp): value is string {
  return typeof value === 'string' && value.length <= longest && form.test(value);
}
