export { ScreenNotThereYet as DappRecentScreen } from '@/ui/placeholder/ScreenNotThereYet';
