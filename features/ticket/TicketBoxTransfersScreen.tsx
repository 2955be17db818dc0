import '@/ui/i18n/messages/ticketBoxTransfer';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { TransfersContent } from './boxes/TransfersContent';

/** The boxes that the user has given away, and those that came from others. */
export function TicketBoxTransfersScreen() {
  const funds = useTicketFundsSession();
  return <TransfersContent key={useFundsContentKey(funds)} funds={funds} />;
}
