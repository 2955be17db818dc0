import type { TicketFundsController } from './useTicketFundsSession';

interface TicketFundsAccessProps {
  controller: TicketFundsController;
  /** The small notice form. */
  compact?: boolean;
  /** The account answers, its balance does not. */
  balanceUnavailable?: boolean;
  onRetryBalance?: () => void;
}

/** The gate to the Ticket funds; there is no login to offer yet. */
export function TicketFundsAccess(_props: TicketFundsAccessProps) {
  return null;
}
