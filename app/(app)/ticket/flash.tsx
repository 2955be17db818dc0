export { TicketFlashScreen as default } from '@/features/ticket/TicketFlashScreen';
