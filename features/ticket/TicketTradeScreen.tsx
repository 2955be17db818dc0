export { ScreenNotThereYet as TicketTradeScreen } from '@/ui/placeholder/ScreenNotThereYet';
