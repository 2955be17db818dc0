import { type AnalyzeRequest, analyzeTransaction } from './chain-safety/analyzeTransaction';
import type { SecurityVerdict } from './chain-safety/securityVerdict';
import { isChainSafetyEnabled } from './chainSafety';

const ANALYZED_METHODS = [
  'eth_sendTransaction',
  'personal_sign',
  'eth_sign',
  'eth_signTypedData_v4',
];

export function shouldAnalyzeBrowserRequestSecurity(
  method: string,
  params: readonly unknown[] = [],
): boolean {
  return isChainSafetyEnabled() && ANALYZED_METHODS.includes(method) && params.length > 0;
}

/** Asks the security service about a page's request before the user confirms it. */
export function analyzeBrowserRequestSecurity(request: AnalyzeRequest): Promise<SecurityVerdict> {
  return analyzeTransaction(() => request);
}
