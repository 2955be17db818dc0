export { AddressBookDetailScreen as default } from '@/features/address-book/AddressBookDetailScreen';
