export { TokenSendScreen as default } from '@/features/send/TokenSendScreen';
