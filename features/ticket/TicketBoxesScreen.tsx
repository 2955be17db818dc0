import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketBoxTransfer';
import '@/ui/i18n/messages/ticketPurchases';
import { BoxesContent } from './boxes/BoxesContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** The user's Ticket boxes. */
export function TicketBoxesScreen() {
  const funds = useTicketFundsSession();
  return <BoxesContent key={useFundsContentKey(funds)} funds={funds} />;
}
