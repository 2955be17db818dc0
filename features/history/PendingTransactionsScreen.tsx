import '@/ui/i18n/messages/pendingTransactions';
import '@/ui/i18n/messages/records';
import type { ReactNode } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { PendingContent } from './pending/PendingContent';

interface PendingTransactionsScreenProps {
  funds: TicketFunds;
  /** Shown above the list while the selected network is supported. */
  fundsAccess: ReactNode;
}

/** What the selected account has sent and no block holds yet. Another selection starts afresh. */
export function PendingTransactionsScreen(props: PendingTransactionsScreenProps) {
  const { selectedWallet, selectedAccount, selectedNetwork } = useSelectedAccount();
  const selection = [selectedWallet?.id, selectedAccount?.id, selectedNetwork].join(':');
  return <PendingContent key={selection} {...props} />;
}
