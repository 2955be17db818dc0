export { ScreenNotThereYet as TicketBoxesScreen } from '@/ui/placeholder/ScreenNotThereYet';
