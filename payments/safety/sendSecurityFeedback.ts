import { isChainSafetyEnabled } from './chainSafety';

export interface SecurityFeedback {
  /** The analysis that the user was shown. */
  requestId: string;
  action: 'confirmed' | 'rejected';
  txHash?: string;
  txStatus?: 'pending' | 'success' | 'failed';
}

/** Tells the security service what became of a request. Nobody waits for it or hears of a failure. */
export function sendSecurityFeedback(feedback: SecurityFeedback): void {
  if (!isChainSafetyEnabled()) return;
  import('./securityRequests')
    .then(({ postFeedback }) => postFeedback(feedback))
    .catch(() => undefined);
}
