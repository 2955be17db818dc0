export { ScreenNotThereYet as TicketPackagePayoutsScreen } from '@/ui/placeholder/ScreenNotThereYet';
