export { WalletAccountDetailScreen as default } from '@/features/wallet-management/WalletAccountDetailScreen';
