import type { TicketFundsController } from './useTicketFundsSession';

interface TicketFundsAccessProps {
  controller: TicketFundsController;
  /** The small notice form. */
  compact?: boolean;
}

/** The gate to the Ticket funds; there is no login to offer yet. */
export function TicketFundsAccess(_props: TicketFundsAccessProps) {
  return null;
}
