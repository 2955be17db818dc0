export { ScreenNotThereYet as LanguageSettingsScreen } from '@/ui/placeholder/ScreenNotThereYet';
