import '@/ui/i18n/messages/pendingTransactions';
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/ticketTransfer';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { TransferRecordsContent } from './funding/records/TransferRecordsContent';

/** The USDT that was moved between the wallet and its platform account. */
export function TicketTransferRecordsScreen() {
  const funds = useTicketFundsSession();
  return <TransferRecordsContent key={useFundsContentKey(funds)} funds={funds} />;
}
