import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function TicketBoxScreen(_props: { boxNo: string }) {
  return <ScreenNotThereYet />;
}
