/*
 * Opens the funds session and hands it to the form that turns points into Tickets.
 */
import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketFlash';
import '@/ui/i18n/messages/ticketFlashForm';
import '@/ui/i18n/messages/ticketTierChange';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { FlashContent } from './conversion/FlashContent';

/** Where points become Tickets. */
export function TicketFlashScreen() {
  const funds = useTicketFundsSession();
  // A new key discards the form's state, so input doesn't carry over to other funds content.
  return <FlashContent key={useFundsContentKey(funds)} funds={funds} />;
}
