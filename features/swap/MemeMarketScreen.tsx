export { ScreenNotThereYet as MemeMarketScreen } from '@/ui/placeholder/ScreenNotThereYet';
