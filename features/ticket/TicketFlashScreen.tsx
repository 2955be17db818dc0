import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketFlash';
import '@/ui/i18n/messages/ticketFlashForm';
import '@/ui/i18n/messages/ticketTierChange';
import { FlashContent } from './conversion/FlashContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** Where points become Tickets. */
export function TicketFlashScreen() {
  const funds = useTicketFundsSession();
  return <FlashContent key={useFundsContentKey(funds)} funds={funds} />;
}
