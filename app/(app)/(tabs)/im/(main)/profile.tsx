export { NativeImProfileScreen as default } from '@/im/NativeImProfileScreen';
