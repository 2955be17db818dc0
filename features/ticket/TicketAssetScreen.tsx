export { ScreenNotThereYet as TicketAssetScreen } from '@/ui/placeholder/ScreenNotThereYet';
