/*
 * Shows one Ticket box inside a page that is given its number and the text for an invalid one. The
 * content is a function, because the page supplies the funds session.
 */
import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketBoxTransfer';
import { useT } from '@/ui/i18n/t';
import { BoxContent } from './boxes/BoxContent';
import { TicketNumberPage } from './shared/TicketNumberPage';

/** One Ticket box, to look into and to open. */
export function TicketBoxScreen({ boxNo }: { boxNo: string }) {
  const t = useT();
  return (
    <TicketNumberPage
      title={t('ticketBoxes.detailTitle')}
      number={boxNo}
      invalidText={t('ticketBoxes.invalid')}
    >
      {(funds) => <BoxContent funds={funds} boxNo={boxNo} />}
    </TicketNumberPage>
  );
}
