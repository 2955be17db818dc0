export { NativeImLiveHomeScreen as default } from '@/features/live/NativeImLiveHomeScreen';
