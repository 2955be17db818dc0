export { TokenDetailScreen as default } from '@/features/tokens/TokenDetailScreen';
