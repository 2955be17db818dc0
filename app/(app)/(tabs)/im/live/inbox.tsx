export { NativeImLiveInboxScreen as default } from '@/features/live/NativeImLiveInboxScreen';
