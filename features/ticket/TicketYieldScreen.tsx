export { ScreenNotThereYet as TicketYieldScreen } from '@/ui/placeholder/ScreenNotThereYet';
