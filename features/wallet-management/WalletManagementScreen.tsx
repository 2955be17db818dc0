export { ScreenNotThereYet as WalletManagementScreen } from '@/ui/placeholder/ScreenNotThereYet';
