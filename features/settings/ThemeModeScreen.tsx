export { ScreenNotThereYet as ThemeModeScreen } from '@/ui/placeholder/ScreenNotThereYet';
