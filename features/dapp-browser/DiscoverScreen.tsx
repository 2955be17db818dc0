export { ScreenNotThereYet as DiscoverScreen } from '@/ui/placeholder/ScreenNotThereYet';
