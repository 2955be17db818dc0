export { ScreenNotThereYet as TicketPurchasesScreen } from '@/ui/placeholder/ScreenNotThereYet';
