import { Fragment, type ReactNode } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { Text } from '@/ui/text/Text';
import { isTicketBoxNo } from './boxValues';
import { TicketFundsPage } from './TicketFundsPage';

interface TicketNumberPageProps {
  title: string;
  /** Of a box or an order. It came with a link and may be anything. */
  number: string;
  invalidText: string;
  /** Begins afresh for another number or another user. */
  children: (funds: TicketFunds) => ReactNode;
  footer?: ReactNode;
}

/** A page about one thing that the user has at the Ticket service. */
export function TicketNumberPage(props: TicketNumberPageProps) {
  const { title, number, invalidText, children, footer } = props;
  const funds = useTicketFundsSession();
  const contentKey = useFundsContentKey(funds);
  return (
    <TicketFundsPage title={title} funds={funds} footer={footer}>
      {isTicketBoxNo(number) ? (
        <Fragment key={`${contentKey}:${number}`}>{children(funds)}</Fragment>
      ) : (
        <Text size="sm" className="text-fg-secondary">
          {invalidText}
        </Text>
      )}
    </TicketFundsPage>
  );
}
