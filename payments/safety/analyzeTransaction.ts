import { isChainSafetyEnabled } from './chainSafety';
import {
  NOOP_ANALYZE_RESPONSE,
  parseSecurityVerdict,
  type SecurityVerdict,
} from './securityVerdict';

/** A JSON-RPC request that the user is about to confirm. */
export interface AnalyzeRequest {
  /** The chain id as decimal text. */
  chain: string;
  origin: string;
  method: string;
  params: readonly unknown[];
}

/** The request is built only when it will be sent. */
export async function analyzeTransaction(
  buildRequest: () => AnalyzeRequest,
): Promise<SecurityVerdict> {
  if (!isChainSafetyEnabled()) return NOOP_ANALYZE_RESPONSE;
  const { postAnalysis } = await import('./securityRequests');
  const { chain, origin, method, params } = buildRequest();
  const answer = await postAnalysis({
    chain,
    origin,
    wallet_client: 'zanthorel_rn',
    scene: 'wallet_popup',
    method,
    params,
  });
  return parseSecurityVerdict(answer);
}
