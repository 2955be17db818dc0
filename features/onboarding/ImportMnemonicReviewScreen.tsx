export { ScreenNotThereYet as ImportMnemonicReviewScreen } from '@/ui/placeholder/ScreenNotThereYet';
