export { MessageCenterScreen as default } from '@/features/client-platform/MessageCenterScreen';
