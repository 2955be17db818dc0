export { TicketAssetScreen as default } from '@/features/ticket/TicketAssetScreen';
