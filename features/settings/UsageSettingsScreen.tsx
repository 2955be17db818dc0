export { ScreenNotThereYet as UsageSettingsScreen } from '@/ui/placeholder/ScreenNotThereYet';
