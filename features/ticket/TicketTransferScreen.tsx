import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketTransfer';
import { TransferContent } from './funding/TransferContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** Moves USDT between the selected wallet and its platform account. */
export function TicketTransferScreen() {
  const funds = useTicketFundsSession();
  return <TransferContent key={useFundsContentKey(funds)} funds={funds} />;
}
