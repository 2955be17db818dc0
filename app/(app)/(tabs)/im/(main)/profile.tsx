export { NativeImProfileScreen as default } from '@/features/contacts/NativeImProfileScreen';
