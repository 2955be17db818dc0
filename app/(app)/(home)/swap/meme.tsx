export { MemeMarketScreen as default } from '@/features/swap/MemeMarketScreen';
