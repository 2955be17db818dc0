export { TicketYieldHistoryScreen as default } from '@/features/ticket/TicketYieldHistoryScreen';
