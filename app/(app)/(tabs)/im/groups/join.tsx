export { NativeImGroupJoinScreen as default } from '@/im/NativeImGroupJoinScreen';
