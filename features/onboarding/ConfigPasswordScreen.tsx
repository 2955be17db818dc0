export { ScreenNotThereYet as ConfigPasswordScreen } from '@/ui/placeholder/ScreenNotThereYet';
