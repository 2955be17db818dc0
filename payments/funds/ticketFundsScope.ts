/** For whom the funds service is asked. */
export interface TicketFundsScope {
  /** The wallet-core API of the moment the work began. */
  baseUrl: string;
  /** An EVM address, in any letter case. */
  address: string;
  /** Throws "TICKET_FUNDS_SCOPE_CHANGED", or its caller's own code, once the scope is stale. */
  requireCurrent: () => void;
}
