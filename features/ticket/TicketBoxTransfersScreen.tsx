export { ScreenNotThereYet as TicketBoxTransfersScreen } from '@/ui/placeholder/ScreenNotThereYet';
