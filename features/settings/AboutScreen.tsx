export { ScreenNotThereYet as AboutScreen } from '@/ui/placeholder/ScreenNotThereYet';
