export { ScreenNotThereYet as MessageCenterScreen } from '@/ui/placeholder/ScreenNotThereYet';
