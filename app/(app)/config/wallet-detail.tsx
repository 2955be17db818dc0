export { WalletDetailScreen as default } from '@/features/wallet-management/WalletDetailScreen';
