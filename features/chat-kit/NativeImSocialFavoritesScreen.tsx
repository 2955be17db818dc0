export { ScreenNotThereYet as NativeImSocialFavoritesScreen } from '@/ui/placeholder/ScreenNotThereYet';
