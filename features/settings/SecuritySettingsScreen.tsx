export { ScreenNotThereYet as SecuritySettingsScreen } from '@/ui/placeholder/ScreenNotThereYet';
