/*
 * Stacks two notices that read the same funds controller: one about a missing account, one about
 * access and the balance. The balance props are optional because the history page has no balance
 * to retry.
 */
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';

interface FundsNoticeProps {
  funds: TicketFundsController;
  isBalanceFailed?: boolean;
  onRetryBalance?: () => void;
}

/** Why there is nothing to convert, and what helps. */
export function FundsNotice({ funds, isBalanceFailed, onRetryBalance }: FundsNoticeProps) {
  return (
    <>
      <NoFundsAccountNotice funds={funds} />
      <TicketFundsAccess
        compact
        controller={funds}
        balanceUnavailable={isBalanceFailed}
        onRetryBalance={onRetryBalance}
      />
    </>
  );
}
