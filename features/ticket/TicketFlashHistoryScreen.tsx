export { ScreenNotThereYet as TicketFlashHistoryScreen } from '@/ui/placeholder/ScreenNotThereYet';
