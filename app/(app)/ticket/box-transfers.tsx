export { TicketBoxTransfersScreen as default } from '@/features/ticket/TicketBoxTransfersScreen';
