export { ScreenNotThereYet as BiometricsScreen } from '@/ui/placeholder/ScreenNotThereYet';
