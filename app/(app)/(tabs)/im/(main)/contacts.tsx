export { NativeImContactsScreen as default } from '@/features/messages/NativeImContactsScreen';
