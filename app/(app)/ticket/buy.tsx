export { TicketCheckoutScreen as default } from '@/features/ticket/TicketCheckoutScreen';
