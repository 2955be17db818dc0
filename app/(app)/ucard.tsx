export { UCardScreen as default } from '@/features/cards/UCardScreen';
