export { ScreenNotThereYet as GovernanceSecurityScreen } from '@/ui/placeholder/ScreenNotThereYet';
