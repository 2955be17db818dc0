import type { ReactNode } from 'react';
import type { TicketFundsController } from '@/features/ticket/useTicketFundsSession';
import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface PendingTransactionsScreenProps {
  funds: TicketFundsController;
  /** Shown above the list while the selected network is supported. */
  fundsAccess: ReactNode;
}

export function PendingTransactionsScreen(_props: PendingTransactionsScreenProps) {
  return <ScreenNotThereYet />;
}
