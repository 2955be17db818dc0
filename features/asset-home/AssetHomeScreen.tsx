export { ScreenNotThereYet as AssetHomeScreen } from '@/ui/placeholder/ScreenNotThereYet';
