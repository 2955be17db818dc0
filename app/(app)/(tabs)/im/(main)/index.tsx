export { NativeImHomeScreen as default } from '@/im/NativeImHomeScreen';
