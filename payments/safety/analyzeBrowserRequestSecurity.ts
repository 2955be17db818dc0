/*
 * Decides whether a page's request gets analysed, and passes it on unchanged. The two steps are
 * separate: the second does not look at the method or the params.
 */
import { type AnalyzeRequest, analyzeTransaction } from './analyzeTransaction';
import { isChainSafetyEnabled } from './chainSafety';
import type { SecurityVerdict } from './securityVerdict';

/**
 * Matched exactly, so a name that is not listed, such as eth_signTransaction, is not analysed.
 */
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
