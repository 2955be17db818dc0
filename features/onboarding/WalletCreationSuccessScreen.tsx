export { ScreenNotThereYet as WalletCreationSuccessScreen } from '@/ui/placeholder/ScreenNotThereYet';
