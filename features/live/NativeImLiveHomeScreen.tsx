export { ScreenNotThereYet as NativeImLiveHomeScreen } from '@/ui/placeholder/ScreenNotThereYet';
