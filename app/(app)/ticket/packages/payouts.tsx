export { TicketPackagePayoutsScreen as default } from '@/features/ticket/TicketPackagePayoutsScreen';
