export { NativeImQrScannerScreen as default } from '@/features/contacts/NativeImQrScannerScreen';
