export { ScreenNotThereYet as UpgradeSecurityScreen } from '@/ui/placeholder/ScreenNotThereYet';
