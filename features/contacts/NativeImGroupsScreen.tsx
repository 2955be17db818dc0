export { ScreenNotThereYet as NativeImGroupsScreen } from '@/ui/placeholder/ScreenNotThereYet';
