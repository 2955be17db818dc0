export { NativeImProfileScreen as default } from '@/features/messages/NativeImProfileScreen';
