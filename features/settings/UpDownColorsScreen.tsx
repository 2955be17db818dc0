export { ScreenNotThereYet as UpDownColorsScreen } from '@/ui/placeholder/ScreenNotThereYet';
