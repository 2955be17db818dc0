export { SwapTokenScreen as default } from '@/features/swap/SwapTokenScreen';
