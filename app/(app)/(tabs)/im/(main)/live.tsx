export { NativeImLiveHomeScreen as default } from '@/features/messages/NativeImLiveHomeScreen';
