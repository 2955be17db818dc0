export { ScreenNotThereYet as RedPacketReceiptsScreen } from '@/ui/placeholder/ScreenNotThereYet';
