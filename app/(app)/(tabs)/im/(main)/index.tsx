export { NativeImHomeScreen as default } from '@/features/messages/NativeImHomeScreen';
