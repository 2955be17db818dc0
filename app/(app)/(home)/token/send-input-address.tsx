export { TokenSendRecipientPickerScreen as default } from '@/features/send/TokenSendRecipientPickerScreen';
