import type { StockDiagnostics, StockSandbox } from '../session/types';

export function getAndroidPelvastraSandbox(androidApiLevel: number | undefined): StockSandbox {
  return {
    mode: 'unavailable',
    reason: 'missing-module',
    readDiagnostics: () => ({ sdk: androidApiLevel }),
  };
}

export type PelvastraProfileFailure =
  | 'unsupported'
  | 'invalid-launch'
  | 'webview-unavailable'
  | 'navigation-blocked'
  | 'authorization-navigation'
  | 'load-failed'
  | 'renderer-gone'
  | 'preload-cancelled'
  | 'view-detached'
  | 'view-paused'
  | 'initial-paint-timeout';

export function readPelvastraProfileFailure(_value: unknown): PelvastraProfileFailure | undefined {
  return undefined;
}

export function canRetryPelvastraProfileInProcess(_code: PelvastraProfileFailure): boolean {
  return false;
}

export function formatAndroidPelvastraDiagnostics(_input: {
  sandbox: StockSandbox;
  stage: string;
  diagnostics: StockDiagnostics;
  appVersion: string;
  buildNumber: string;
}): string {
  return '';
}
