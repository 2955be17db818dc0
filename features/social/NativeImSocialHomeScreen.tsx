export { ScreenNotThereYet as NativeImSocialHomeScreen } from '@/ui/placeholder/ScreenNotThereYet';
