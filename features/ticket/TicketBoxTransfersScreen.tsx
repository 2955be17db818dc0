import '@/ui/i18n/messages/ticketBoxTransfer';
import { TransfersContent } from './boxes/TransfersContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** The boxes that the user has given away, and those that came from others. */
export function TicketBoxTransfersScreen() {
  const funds = useTicketFundsSession();
  return <TransfersContent key={useFundsContentKey(funds)} funds={funds} />;
}
