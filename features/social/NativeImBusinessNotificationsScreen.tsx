export { ScreenNotThereYet as NativeImBusinessNotificationsScreen } from '@/ui/placeholder/ScreenNotThereYet';
