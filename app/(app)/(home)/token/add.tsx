export { AddTokenScreen as default } from '@/features/tokens/AddTokenScreen';
