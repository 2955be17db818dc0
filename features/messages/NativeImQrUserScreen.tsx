export { ScreenNotThereYet as NativeImQrUserScreen } from '@/ui/placeholder/ScreenNotThereYet';
