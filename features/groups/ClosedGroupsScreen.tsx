export { ScreenNotThereYet as ClosedGroupsScreen } from '@/ui/placeholder/ScreenNotThereYet';
