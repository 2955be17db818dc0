export { WalletManagementScreen as default } from '@/features/wallet-management/WalletManagementScreen';
