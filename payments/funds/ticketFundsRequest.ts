import { walletCoreRequest } from '@/api/wallet-core/request';
import type { TicketFundsScope } from './ticketFundsScope';

/** One call of the funds login. A stale scope replaces its outcome, whatever that is. */
export async function ticketFundsRequest(
  { baseUrl, requireCurrent }: TicketFundsScope,
  operation: 'session' | 'challenge' | 'complete' | 'restore',
  accessToken: string,
  body: object,
): Promise<unknown> {
  requireCurrent();
  try {
    return await walletCoreRequest(`/wallet-app/v1/funds/auth/${operation}`, {
      method: 'POST',
      body,
      accessToken,
      baseUrl,
      // Answers hold the token of the account.
      privateBody: true,
    });
  } finally {
    requireCurrent();
  }
}
