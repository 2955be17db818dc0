export { ScreenNotThereYet as TicketTransferScreen } from '@/ui/placeholder/ScreenNotThereYet';
