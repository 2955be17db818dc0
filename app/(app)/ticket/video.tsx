export { TicketVideoScreen as default } from '@/features/ticket/TicketVideoScreen';
