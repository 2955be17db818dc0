export { ScreenNotThereYet as TicketVideoScreen } from '@/ui/placeholder/ScreenNotThereYet';
