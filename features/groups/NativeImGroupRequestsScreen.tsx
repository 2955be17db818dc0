export { ScreenNotThereYet as NativeImGroupRequestsScreen } from '@/ui/placeholder/ScreenNotThereYet';
