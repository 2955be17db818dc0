import type { TicketFundsSession } from './ticketFunds';
import { parseTicketFundsSession } from './ticketFundsRecords';
import { ticketFundsRequest } from './ticketFundsRequest';
import type { TicketFundsScope } from './ticketFundsScope';

/** Has the server confirm a token of the funds account, and tell how long it lasts. */
export async function restoreTicketFundsSession(
  scope: TicketFundsScope,
  accessToken: string,
): Promise<TicketFundsSession> {
  const body = { address: scope.address.toLowerCase() };
  const answer = await ticketFundsRequest(scope, 'restore', accessToken, body);
  const session = parseTicketFundsSession(answer, scope.address);
  if (session.accessToken !== accessToken) throw new Error('TICKET_FUNDS_INVALID_RESTORE');
  return session;
}
