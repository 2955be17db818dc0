/*
 * Judges a request in two steps: first the app's own rules, fed by an inspection of the
 * transaction, then the security service, whose verdict is merged into the first. The local result
 * is complete by itself and is returned whenever the service isn't asked or fails, so the second
 * step can add to the analysis but never leave the caller without one.
 */
import { networkToNetworkId } from '@/config/networkFamilies';
import {
  analyzeBrowserRequestSecurity,
  shouldAnalyzeBrowserRequestSecurity,
} from '@/payments/safety/analyzeBrowserRequestSecurity';
import { t } from '@/ui/i18n/t';
import { analyzeDappRequestSecurity } from '../rules/analyzeDappRequestSecurity';
import type {
  DappSecurityAnalysis,
  DappTransactionInspection,
} from '../rules/dappSecurityAnalysis';
import { inspectDappTransaction } from '../rules/inspectDappTransaction';
import { mergeDappSecurityAnalysis } from '../rules/mergeDappSecurityAnalysis';
import type { ConfirmationRequest } from './confirmationRequest';

interface AnalysisSubject {
  request: ConfirmationRequest;
  currentAddress: string;
  trustedOrigin: boolean;
}

interface AnalysisOutcome {
  analysis: DappSecurityAnalysis;
  /** The security service's name for it, where that was asked. */
  requestId: string | null;
}

/**
 * Stands in for an inspection that failed and claims nothing about the destination or the outcome,
 * so the local rules can still run.
 */
const NOT_INSPECTED: DappTransactionInspection = {
  destination: 'unknown',
  simulation: 'unavailable',
};

/** The app's own verdict, joined with the security service's where that has one. Never rejects. */
export async function analyzeConfirmationRequest(
  subject: AnalysisSubject,
): Promise<AnalysisOutcome> {
  const { method, params, network, origin } = subject.request;
  const inspection = await inspectDappTransaction(subject.request).catch(() => NOT_INSPECTED);
  const analysis = analyzeDappRequestSecurity({
    ...subject,
    origin: origin ?? undefined,
    inspection,
    message: (key) => t(`browser.securityLocal.${key}`),
  });
  const local = { analysis, requestId: null };
  const chainId = networkToNetworkId(network);
  const isKnownHarmless = analysis.txType === 'login_signature';
  // Three cases end here without a call to the service: a network without a chain id, a request
  // that the local rules took for a login signature, and a method that the service isn't meant to
  // judge.
  if (!chainId || isKnownHarmless || !shouldAnalyzeBrowserRequestSecurity(method, params)) {
    return local;
  }
  try {
    // The service takes the chain as a decimal string, so chain id 1 is sent as '1'; a request
    // without an origin sends an empty one.
    const request = { chain: String(chainId), origin: origin ?? '', method, params };
    const verdict = await analyzeBrowserRequestSecurity(request);
    // An empty id becomes null, the same value that a purely local result carries.
    const requestId = verdict.requestId || null;
    return { analysis: mergeDappSecurityAnalysis(analysis, verdict), requestId };
  } catch {
    return local;
  }
}
