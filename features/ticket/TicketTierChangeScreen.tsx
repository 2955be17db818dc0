export { ScreenNotThereYet as TicketTierChangeScreen } from '@/ui/placeholder/ScreenNotThereYet';
