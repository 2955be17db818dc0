import { useLocalSearchParams } from 'expo-router';
import { TicketPurchaseScreen } from '@/features/ticket/TicketPurchaseScreen';
import { routeText } from '@/shell/stack/routeText';

export default function TicketPurchaseRoute() {
  const { orderNo } = useLocalSearchParams();
  return <TicketPurchaseScreen orderNo={routeText(orderNo)} />;
}
