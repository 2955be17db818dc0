/*
 * Lists the transfers of past boxes, both sent and received, by handing the paged list from
 * useTicketBoxTransfers to the shared list page. Each record goes to the receipt card as it is,
 * since a record is a receipt with an id and a direction.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { TicketListPage } from '../shared/TicketListPage';
import { TicketBoxTransferReceipt } from './TicketBoxTransferReceipt';
import { useTicketBoxTransfers } from './useTicketBoxes';

/**
 * Takes the funds controller, not the settled funds that TransferContent needs.
 */
export function TransfersContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  return (
    <TicketListPage
      title={t('ticketBoxTransfer.history')}
      funds={funds}
      list={useTicketBoxTransfers(funds)}
      texts={{ error: t('ticketBoxTransfer.historyError'), empty: t('ticketBoxTransfer.empty') }}
      renderItem={(record) => (
        <TicketBoxTransferReceipt key={record.id} receipt={record} direction={record.direction} />
      )}
    >
      <Text size="sm" className="text-fg-secondary">
        {t('ticketBoxTransfer.historyIntro')}
      </Text>
    </TicketListPage>
  );
}
