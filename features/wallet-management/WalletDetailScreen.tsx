export { ScreenNotThereYet as WalletDetailScreen } from '@/ui/placeholder/ScreenNotThereYet';
