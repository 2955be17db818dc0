export { NativeImLiveHomeScreen as default } from '@/im/NativeImLiveHomeScreen';
