/*
 * Posts to the endpoints of the security service and hands back the answers unparsed, so callers
 * must validate them. The chain safety switch is not consulted here; callers check it first.
 */
import { AppEndpoints, appHttpPost } from '@/api/http/appRequest';

/**
 * 45 seconds, set for the analysis alone.
 */
const ANALYSIS_TIMEOUT_MS = 45_000;

const CHECK_ENDPOINTS = {
  address: AppEndpoints.securityCheckAddress,
  token: AppEndpoints.securityCheckToken,
  url: AppEndpoints.securityCheckUrl,
};

export function postAnalysis(request: object): Promise<unknown> {
  return appHttpPost(AppEndpoints.securityAnalyzeTransaction, request, {
    timeoutMs: ANALYSIS_TIMEOUT_MS,
  });
}

export function postRiskCheck(
  subject: keyof typeof CHECK_ENDPOINTS,
  request: object,
  options?: { signal?: AbortSignal },
): Promise<unknown> {
  // The options carry the caller's abort signal through to the request.
  return appHttpPost(CHECK_ENDPOINTS[subject], request, options);
}

export function postFeedback(feedback: object): Promise<unknown> {
  return appHttpPost(AppEndpoints.securityTransactionFeedback, feedback);
}
