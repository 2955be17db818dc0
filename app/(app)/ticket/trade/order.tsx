export { TicketTradeScreen as default } from '@/features/ticket/TicketTradeScreen';
