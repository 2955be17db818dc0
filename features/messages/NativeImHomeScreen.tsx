export { ScreenNotThereYet as NativeImHomeScreen } from '@/ui/placeholder/ScreenNotThereYet';
