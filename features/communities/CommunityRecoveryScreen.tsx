export { ScreenNotThereYet as CommunityRecoveryScreen } from '@/ui/placeholder/ScreenNotThereYet';
