/*
 * Supplies the transfer content with the funds session; the transfer itself is left to that
 * content.
 */
import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketTransfer';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { TransferContent } from './funding/TransferContent';

/** Moves USDT between the selected wallet and its platform account. */
export function TicketTransferScreen() {
  const funds = useTicketFundsSession();
  // Under a new key the content is mounted again, without the state it had.
  return <TransferContent key={useFundsContentKey(funds)} funds={funds} />;
}
