import { useLocalSearchParams } from 'expo-router';
import { TicketBoxTransferScreen } from '@/features/ticket/TicketBoxTransferScreen';
import { routeText } from '@/shell/stack/routeText';

export default function TicketBoxTransferRoute() {
  const { boxNo } = useLocalSearchParams();
  return <TicketBoxTransferScreen boxNo={routeText(boxNo)} />;
}
