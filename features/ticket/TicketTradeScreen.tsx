import { TicketMarketScreen } from './TicketMarketScreen';

/** The market as a page of its own. */
export function TicketTradeScreen() {
  return <TicketMarketScreen />;
}
