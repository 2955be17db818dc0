export { ScreenNotThereYet as TicketTransferRecordsScreen } from '@/ui/placeholder/ScreenNotThereYet';
