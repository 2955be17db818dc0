export { TicketMarketScreen as default } from '@/features/ticket/TicketMarketScreen';
