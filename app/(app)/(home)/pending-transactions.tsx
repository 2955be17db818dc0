/*
 * Shows pending transactions under a header with a network selector. The funds session is made
 * once here and given to both the screen and its access control, so that they work on the same
 * one.
 */
import '@/ui/i18n/messages/stack';
import { PendingTransactionsScreen } from '@/features/history/PendingTransactionsScreen';
import { HeaderNetworkSelector } from '@/features/send/HeaderNetworkSelector';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useT } from '@/ui/i18n/t';

export default function PendingTransactionsRoute() {
  const t = useT();
  const funds = useTicketFundsSession();
  return (
    <>
      <HeaderNetworkSelector title={t('pendingTransactions.title')} />
      <PendingTransactionsScreen
        funds={funds}
        fundsAccess={<TicketFundsAccess controller={funds} compact />}
      />
    </>
  );
}
