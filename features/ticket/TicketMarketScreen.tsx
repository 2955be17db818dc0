import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function TicketMarketScreen(_props: { embedded?: boolean }) {
  return <ScreenNotThereYet />;
}
