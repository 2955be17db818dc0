export { ScreenNotThereYet as NetworkManagementScreen } from '@/ui/placeholder/ScreenNotThereYet';
