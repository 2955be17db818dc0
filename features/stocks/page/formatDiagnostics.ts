/*
 * Turns the phone's and the app's details into labelled lines of text, with 'unknown' for what is
 * missing or malformed.
 */
import type { StockDiagnostics, StockSandbox } from '../session/types';

/** What users send to support; a native failure's stage only where a page failed to load. */
export function formatAndroidPelvastraDiagnostics({
  sandbox,
  stage,
  diagnostics,
  appVersion,
  buildNumber,
}: {
  sandbox: StockSandbox;
  stage: string;
  diagnostics: StockDiagnostics;
  appVersion: string;
  buildNumber: string;
}): string {
  const { sdk, provider, providerVersion, failureStage } = diagnostics;
  // Takes '1.4.0' or '2.0-beta.1', but not 'v1.4' or five numbers in a row. The length has a check
  // of its own because the pattern sets no bound.
  const isVersion =
    /^\d+(\.\d+){0,3}([-+][a-z\d.-]+)?$/i.test(appVersion) && appVersion.length <= 32;
  const isBuild = /^\d{1,16}$/.test(buildNumber);
  const mode = sandbox.mode === 'unavailable' ? `unavailable (${sandbox.reason})` : sandbox.mode;
  // Without a version the name stands alone, with no space after it.
  const browser = [provider ?? 'unknown', providerVersion].filter(Boolean).join(' ');
  return [
    `App: ${isVersion ? appVersion : 'unknown'} (${isBuild ? buildNumber : 'unknown'})`,
    `Stocks: ${stage}`,
    `Mode: ${mode}`,
    `Android SDK: ${sdk ?? 'unknown'}`,
    `WebView: ${browser}`,
    ...(stage === 'load-failed' && failureStage ? [`Native failure: ${failureStage}`] : []),
  ].join('\n');
}
