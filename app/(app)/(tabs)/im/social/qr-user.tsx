export { NativeImQrUserScreen as default } from '@/features/messages/NativeImQrUserScreen';
