/*
 * Passes the funds session on to the trading content, along with the `embedded` flag, which is
 * false unless the caller sets it.
 */
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketMarket';
import '@/ui/i18n/messages/ticketOrder';
import '@/ui/i18n/messages/ticketTrade';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { TicketTradingContent } from './screen/TicketTradingContent';

/** Where Tickets are traded for USDT. */
export function TicketMarketScreen({ embedded = false }: { embedded?: boolean }) {
  const funds = useTicketFundsSession();
  // A changed key makes React mount the content anew, dropping its local state.
  return <TicketTradingContent key={useFundsContentKey(funds)} funds={funds} embedded={embedded} />;
}
