export { NativeImGroupsScreen as default } from '@/features/contacts/NativeImGroupsScreen';
