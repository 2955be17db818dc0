export { ScreenNotThereYet as TxRecordListScreen } from '@/ui/placeholder/ScreenNotThereYet';
