export { DiscoverScreen as default } from '@/features/dapp-browser/DiscoverScreen';
