export { ScreenNotThereYet as DeveloperSettingsScreen } from '@/ui/placeholder/ScreenNotThereYet';
