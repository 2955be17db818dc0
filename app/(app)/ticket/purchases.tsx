export { TicketPurchasesScreen as default } from '@/features/ticket/TicketPurchasesScreen';
