import '@/ui/i18n/messages/ticketFunds';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';

/** For pages that would be empty without a funds account: `TicketFundsAccess` keeps silent there. */
export function NoFundsAccountNotice({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  if (funds.status !== 'noFundsAccount') return null;
  return (
    <Text size="sm" className="text-fg-secondary">
      {t('ticketFunds.noFundsAccount')}
    </Text>
  );
}
