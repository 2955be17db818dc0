export { ScreenNotThereYet as TokenSendRecipientPickerScreen } from '@/ui/placeholder/ScreenNotThereYet';
