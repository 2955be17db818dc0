/*
 * Opens one purchase, found by the order number in the orderNo parameter.
 */
import { TicketPurchaseScreen } from '@/features/ticket/TicketPurchaseScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function TicketPurchaseRoute() {
  const orderNo = useRouteText('orderNo');
  return <TicketPurchaseScreen orderNo={orderNo} />;
}
