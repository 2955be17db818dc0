/** The user's wallet on chain, and what the Ticket service holds for him. */
type TransferAccount = 'funding' | 'platform';

/** Between which accounts a transfer goes; `outgoing` leaves the platform. */
export function transferEnds(outgoing: boolean): Record<'from' | 'to', TransferAccount> {
  return outgoing ? { from: 'platform', to: 'funding' } : { from: 'funding', to: 'platform' };
}
