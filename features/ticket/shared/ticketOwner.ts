import type { TicketFundsSession } from '@/payments/funds/ticketFunds';

/** Names whose orders and intents these are: part of the key under which each of them is kept. */
export function ticketOwner(
  baseUrl: string,
  { userId, address }: Pick<TicketFundsSession, 'userId' | 'address'>,
): string {
  return JSON.stringify([baseUrl, userId, address.toLowerCase()]);
}
