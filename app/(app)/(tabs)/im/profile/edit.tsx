export { NativeImProfileEditScreen as default } from '@/features/contacts/NativeImProfileEditScreen';
