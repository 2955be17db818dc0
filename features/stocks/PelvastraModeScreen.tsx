export { ScreenNotThereYet as PelvastraModeScreen } from '@/ui/placeholder/ScreenNotThereYet';
