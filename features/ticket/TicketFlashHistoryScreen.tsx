import '@/ui/i18n/messages/ticketFlash';
import { FlashHistoryContent } from './conversion/FlashHistoryContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** The Tickets that the user has bought with points. */
export function TicketFlashHistoryScreen() {
  const funds = useTicketFundsSession();
  return <FlashHistoryContent key={useFundsContentKey(funds)} funds={funds} />;
}
