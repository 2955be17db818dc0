import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function TicketCheckoutScreen(_props: { embedded?: boolean }) {
  return <ScreenNotThereYet />;
}
