export { ScreenNotThereYet as ImportMnemonicScreen } from '@/ui/placeholder/ScreenNotThereYet';
