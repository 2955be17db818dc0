export { ScreenNotThereYet as VerifyMnemonicScreen } from '@/ui/placeholder/ScreenNotThereYet';
