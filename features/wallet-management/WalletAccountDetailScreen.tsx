export { ScreenNotThereYet as WalletAccountDetailScreen } from '@/ui/placeholder/ScreenNotThereYet';
