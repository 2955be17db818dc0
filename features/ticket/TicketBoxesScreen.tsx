/*
 * Opens the funds session and passes it to the list of boxes.
 */
import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketBoxTransfer';
import '@/ui/i18n/messages/ticketPurchases';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { BoxesContent } from './boxes/BoxesContent';

/** The user's Ticket boxes. */
export function TicketBoxesScreen() {
  const funds = useTicketFundsSession();
  // When the funds content key changes, the list is mounted anew and loses its earlier state.
  return <BoxesContent key={useFundsContentKey(funds)} funds={funds} />;
}
