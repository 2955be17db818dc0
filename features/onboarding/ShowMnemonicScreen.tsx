export { ScreenNotThereYet as ShowMnemonicScreen } from '@/ui/placeholder/ScreenNotThereYet';
