export { ScreenNotThereYet as CreateOrImportScreen } from '@/ui/placeholder/ScreenNotThereYet';
