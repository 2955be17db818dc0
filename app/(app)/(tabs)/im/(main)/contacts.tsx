export { NativeImContactsScreen as default } from '@/im/NativeImContactsScreen';
