export { WalletPrivateKeyScreen as default } from '@/features/wallet-management/WalletPrivateKeyScreen';
