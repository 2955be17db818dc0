export { NativeImGroupJoinScreen as default } from '@/features/messages/NativeImGroupJoinScreen';
