export { ReceiveScreen as default } from '@/features/receive/ReceiveScreen';
