export { ScreenNotThereYet as NativeImContactsScreen } from '@/ui/placeholder/ScreenNotThereYet';
