export { NativeImPersonalQrScreen as default } from '@/features/contacts/NativeImPersonalQrScreen';
