export { MessageTabsLayout as default } from '@/features/messages/MessageTabsLayout';
