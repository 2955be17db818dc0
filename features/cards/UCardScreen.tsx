export { ScreenNotThereYet as UCardScreen } from '@/ui/placeholder/ScreenNotThereYet';
