import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketMarket';
import '@/ui/i18n/messages/ticketOrder';
import '@/ui/i18n/messages/ticketTrade';
import { TicketTradingContent } from './screen/TicketTradingContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** Where Tickets are traded for USDT. */
export function TicketMarketScreen({ embedded = false }: { embedded?: boolean }) {
  const funds = useTicketFundsSession();
  return <TicketTradingContent key={useFundsContentKey(funds)} funds={funds} embedded={embedded} />;
}
