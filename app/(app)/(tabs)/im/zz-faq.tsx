export { NativeImFaqScreen as default } from '@/features/contacts/NativeImFaqScreen';
