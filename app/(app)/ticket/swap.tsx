export { TicketTierChangeScreen as default } from '@/features/ticket/TicketTierChangeScreen';
