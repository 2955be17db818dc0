export { AddressBookListScreen as default } from '@/features/address-book/AddressBookListScreen';
