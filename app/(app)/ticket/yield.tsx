export { TicketYieldScreen as default } from '@/features/ticket/TicketYieldScreen';
