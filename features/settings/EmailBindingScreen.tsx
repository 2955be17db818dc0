export { ScreenNotThereYet as EmailBindingScreen } from '@/ui/placeholder/ScreenNotThereYet';
