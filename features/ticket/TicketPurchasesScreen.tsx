/*
 * Renders the list of purchases on top of the funds session it gets from the hook.
 */
import '@/ui/i18n/messages/ticketPurchases';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { PurchasesContent } from './checkout/purchases/PurchasesContent';

/** What the user has bought in the sale. */
export function TicketPurchasesScreen() {
  const funds = useTicketFundsSession();
  // When the key changes, React builds the list from scratch.
  return <PurchasesContent key={useFundsContentKey(funds)} funds={funds} />;
}
