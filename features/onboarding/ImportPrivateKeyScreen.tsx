export { ScreenNotThereYet as ImportPrivateKeyScreen } from '@/ui/placeholder/ScreenNotThereYet';
