export { SelectTokenScreen as default } from '@/features/tokens/SelectTokenScreen';
