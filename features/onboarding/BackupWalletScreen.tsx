export { ScreenNotThereYet as BackupWalletScreen } from '@/ui/placeholder/ScreenNotThereYet';
