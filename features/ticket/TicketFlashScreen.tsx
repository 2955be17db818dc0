export { ScreenNotThereYet as TicketFlashScreen } from '@/ui/placeholder/ScreenNotThereYet';
