export { ScreenNotThereYet as CommunityHomeScreen } from '@/ui/placeholder/ScreenNotThereYet';
