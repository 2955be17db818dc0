export { ScreenNotThereYet as GovernanceNotificationsScreen } from '@/ui/placeholder/ScreenNotThereYet';
