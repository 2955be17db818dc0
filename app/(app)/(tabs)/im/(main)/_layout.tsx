export { MessageTabsLayout as default } from '@/im/MessageTabsLayout';
