import '@/ui/i18n/messages/ticketFlash';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { FlashHistoryContent } from './conversion/FlashHistoryContent';

/** The Tickets that the user has bought with points. */
export function TicketFlashHistoryScreen() {
  const funds = useTicketFundsSession();
  return <FlashHistoryContent key={useFundsContentKey(funds)} funds={funds} />;
}
