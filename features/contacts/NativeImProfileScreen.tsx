export { ScreenNotThereYet as NativeImProfileScreen } from '@/ui/placeholder/ScreenNotThereYet';
