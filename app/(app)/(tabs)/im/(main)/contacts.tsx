export { NativeImContactsScreen as default } from '@/features/contacts/NativeImContactsScreen';
