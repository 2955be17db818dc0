export { ScreenNotThereYet as SwapTokenScreen } from '@/ui/placeholder/ScreenNotThereYet';
