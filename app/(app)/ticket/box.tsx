import { useLocalSearchParams } from 'expo-router';
import { TicketBoxScreen } from '@/features/ticket/TicketBoxScreen';
import { routeText } from '@/shell/stack/routeText';

export default function TicketBoxRoute() {
  const { boxNo } = useLocalSearchParams();
  return <TicketBoxScreen boxNo={routeText(boxNo)} />;
}
