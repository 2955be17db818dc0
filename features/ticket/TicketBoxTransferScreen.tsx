/*
 * Puts the transfer of one box inside the shared number page, with a link to past transfers as its
 * footer. Only the content waits for the funds that the page hands over; the footer is passed as a
 * finished element and doesn't depend on them.
 */
import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketBoxTransfer';
import { router } from 'expo-router';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { TransferContent } from './boxes/TransferContent';
import { TicketNumberPage } from './shared/TicketNumberPage';

/** Where a sealed box is given to somebody else. */
export function TicketBoxTransferScreen({ boxNo }: { boxNo: string }) {
  const t = useT();
  return (
    <TicketNumberPage
      title={t('ticketBoxTransfer.title')}
      number={boxNo}
      invalidText={t('ticketBoxes.invalid')}
      footer={
        <AppButton
          variant="ghost"
          text={t('ticketBoxTransfer.history')}
          onPress={() => router.push('/ticket/box-transfers')}
        />
      }
    >
      {(funds) => <TransferContent funds={funds} boxNo={boxNo} />}
    </TicketNumberPage>
  );
}
