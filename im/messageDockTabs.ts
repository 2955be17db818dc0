import type { MessageKey } from '@/ui/i18n/messageKeys';

interface MessageDockTab {
  key: 'chat' | 'contacts' | 'live';
  titleKey: MessageKey;
  route: '/im' | '/im/contacts' | '/im/live';
}

/** The tabs of the messaging area, as its own bottom bar shows them. */
export const MESSAGE_DOCK_TAB_CONFIG: readonly MessageDockTab[] = [
  { key: 'chat', titleKey: 'tab.chat', route: '/im' },
  { key: 'contacts', titleKey: 'tab.contacts', route: '/im/contacts' },
  { key: 'live', titleKey: 'tab.live', route: '/im/live' },
];
