export { TicketBoxesScreen as default } from '@/features/ticket/TicketBoxesScreen';
