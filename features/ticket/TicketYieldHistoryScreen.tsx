export { ScreenNotThereYet as TicketYieldHistoryScreen } from '@/ui/placeholder/ScreenNotThereYet';
