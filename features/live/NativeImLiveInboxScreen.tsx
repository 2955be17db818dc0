export { ScreenNotThereYet as NativeImLiveInboxScreen } from '@/ui/placeholder/ScreenNotThereYet';
