export { TabSlot0 as default } from '@/shell/tabs/slots/TabSlot0';
