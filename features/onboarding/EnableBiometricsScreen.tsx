export { ScreenNotThereYet as EnableBiometricsScreen } from '@/ui/placeholder/ScreenNotThereYet';
