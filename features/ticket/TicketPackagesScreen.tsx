export { ScreenNotThereYet as TicketPackagesScreen } from '@/ui/placeholder/ScreenNotThereYet';
