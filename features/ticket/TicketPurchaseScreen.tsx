import '@/ui/i18n/messages/ticketPurchases';
import { useT } from '@/ui/i18n/t';
import { PurchaseContent } from './checkout/purchases/PurchaseContent';
import { TicketNumberPage } from './shared/TicketNumberPage';

/** One order of the sale, with all that is known of it. */
export function TicketPurchaseScreen({ orderNo }: { orderNo: string }) {
  const t = useT();
  return (
    <TicketNumberPage
      title={t('ticketPurchases.detailTitle')}
      number={orderNo}
      invalidText={t('ticketPurchases.invalid')}
    >
      {(funds) => <PurchaseContent funds={funds} orderNo={orderNo} />}
    </TicketNumberPage>
  );
}
