export { ScreenNotThereYet as NativeImQrScannerScreen } from '@/ui/placeholder/ScreenNotThereYet';
