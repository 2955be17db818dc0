/*
 * Opens the transfer screen for the box whose number comes in the boxNo parameter.
 */
import { TicketBoxTransferScreen } from '@/features/ticket/TicketBoxTransferScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function TicketBoxTransferRoute() {
  const boxNo = useRouteText('boxNo');
  return <TicketBoxTransferScreen boxNo={boxNo} />;
}
