import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function TicketPurchaseScreen(_props: { orderNo: string }) {
  return <ScreenNotThereYet />;
}
