export { ScreenNotThereYet as WalletEmailBindingScreen } from '@/ui/placeholder/ScreenNotThereYet';
