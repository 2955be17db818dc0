/*
 * Opens the box whose number comes in the boxNo parameter.
 */
import { TicketBoxScreen } from '@/features/ticket/TicketBoxScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function TicketBoxRoute() {
  const boxNo = useRouteText('boxNo');
  return <TicketBoxScreen boxNo={boxNo} />;
}
