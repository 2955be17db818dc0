export { NativeImQrUserScreen as default } from '@/im/NativeImQrUserScreen';
