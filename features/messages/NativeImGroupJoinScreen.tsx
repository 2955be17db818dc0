export { ScreenNotThereYet as NativeImGroupJoinScreen } from '@/ui/placeholder/ScreenNotThereYet';
