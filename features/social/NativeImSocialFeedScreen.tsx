export { ScreenNotThereYet as NativeImSocialFeedScreen } from '@/ui/placeholder/ScreenNotThereYet';
