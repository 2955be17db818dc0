export { ScreenNotThereYet as DisplaySettingsScreen } from '@/ui/placeholder/ScreenNotThereYet';
