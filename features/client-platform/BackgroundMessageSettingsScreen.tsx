export { ScreenNotThereYet as BackgroundMessageSettingsScreen } from '@/ui/placeholder/ScreenNotThereYet';
