import type { TicketFunds } from '@/payments/funds/ticketFunds';

/** What belongs to the signed-in user; without a `name`, all of it. */
export function privateTicketKey(funds: TicketFunds, ...name: readonly unknown[]) {
  return ['ticket', 'private', ...ownerOf(funds), ...name];
}

export function marketTicketKey(funds: TicketFunds, name: string, ...rest: readonly unknown[]) {
  return ['ticket', 'market', name, ...ownerOf(funds), ...rest];
}

function ownerOf({ baseUrl, scopeKey, userId }: TicketFunds) {
  return [baseUrl, scopeKey, userId];
}
