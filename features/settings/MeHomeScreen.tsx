export { ScreenNotThereYet as MeHomeScreen } from '@/ui/placeholder/ScreenNotThereYet';
