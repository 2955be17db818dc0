import type { ClientMessage, ClientMessages } from '@/api/wallet-core/clientMessages';

export function clientMessageUnreadCount(list: ClientMessages | undefined): number {
  const count = list?.unreadCount ?? 0;
  return Number.isFinite(count) && count > 0 ? Math.floor(count) : 0;
}

/** The list as the server will give it once it knows that the message was read. */
export function markClientMessageReadLocally(list: ClientMessages, code: string): ClientMessages {
  if (!list.items.some((item) => item.code === code && !item.read)) return list;
  const readAt = new Date().toISOString();
  return {
    items: list.items.map((item) => (item.code === code ? { ...item, read: true, readAt } : item)),
    unreadCount: Math.max(0, list.unreadCount - 1),
  };
}

/** The list after a read that the server didn't take. */
export function putBack(list: ClientMessages, unread: ClientMessage): ClientMessages {
  if (!list.items.some((item) => item.code === unread.code && item.read)) return list;
  return {
    items: list.items.map((item) => (item.code === unread.code ? unread : item)),
    unreadCount: list.unreadCount + 1,
  };
}
