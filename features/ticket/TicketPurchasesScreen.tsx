import '@/ui/i18n/messages/ticketPurchases';
import { PurchasesContent } from './checkout/purchases/PurchasesContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** What the user has bought in the sale. */
export function TicketPurchasesScreen() {
  const funds = useTicketFundsSession();
  return <PurchasesContent key={useFundsContentKey(funds)} funds={funds} />;
}
