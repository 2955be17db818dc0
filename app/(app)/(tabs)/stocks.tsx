export { PelvastraModeScreen as default } from '@/features/stocks/PelvastraModeScreen';
