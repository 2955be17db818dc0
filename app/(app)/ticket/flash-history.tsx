export { TicketFlashHistoryScreen as default } from '@/features/ticket/TicketFlashHistoryScreen';
