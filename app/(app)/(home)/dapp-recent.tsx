export { DappRecentScreen as default } from '@/features/dapp-browser/DappRecentScreen';
