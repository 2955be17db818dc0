import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function TicketBoxTransferScreen(_props: { boxNo: string }) {
  return <ScreenNotThereYet />;
}
