export { NativeImGroupRequestsScreen as default } from '@/features/groups/NativeImGroupRequestsScreen';
