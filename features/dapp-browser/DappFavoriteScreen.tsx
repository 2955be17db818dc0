export { ScreenNotThereYet as DappFavoriteScreen } from '@/ui/placeholder/ScreenNotThereYet';
