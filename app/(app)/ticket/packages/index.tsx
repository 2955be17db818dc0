export { TicketPackagesScreen as default } from '@/features/ticket/TicketPackagesScreen';
