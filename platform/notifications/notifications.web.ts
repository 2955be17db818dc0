import { readBrowserPermission } from '@/platform/permission/browserPermission';
import type {
  LocalNotification,
  NotificationChannel,
  NotificationPresentation,
  Notifications,
  ShownNotification,
} from './types';

const channels = new Map<string, NotificationChannel>();
const open = new Map<string, { notification: Notification; data: unknown }>();
const tapListeners = new Set<(notification: ShownNotification) => void>();
let decidePresentation: ((data: unknown) => Promise<NotificationPresentation>) | null = null;
let lastTapped: ShownNotification | null = null;

// `Notification.permission` is always "denied" in a headless browser, whatever was granted.
const readPermission = () => readBrowserPermission('notifications');

async function show({ id, title, body, data, sound }: LocalNotification): Promise<void> {
  if (document.visibilityState === 'visible') {
    const presentation = await decidePresentation?.(data);
    if (!presentation?.shouldShowBanner) return;
  }
  const notification = new Notification(title, { body, tag: id, silent: !sound });
  notification.onclick = () => {
    lastTapped = { id, data };
    for (const listener of [...tapListeners]) listener(lastTapped);
  };
  notification.onclose = () => {
    // One that another with the same id replaced closes after the other has opened.
    if (open.get(id)?.notification === notification) open.delete(id);
  };
  open.set(id, { notification, data });
}

/** The browser's own notifications, for as long as the page is open. */
export const notifications: Notifications = {
  permission: readPermission,
  requestPermission: async () => {
    await Notification.requestPermission();
    return readPermission();
  },
  setChannel: async (channel) => {
    channels.set(channel.id, channel);
  },
  // A browser has no channels, so its user can't have silenced one.
  getChannel: async (id) => (channels.has(id) ? { silenced: false } : null),
  deleteChannel: async (id) => {
    channels.delete(id);
  },
  show,
  shown: async () => [...open].map(([id, { data }]) => ({ id, data })),
  dismiss: async (id) => open.get(id)?.notification.close(),
  setBadgeCount: async () => false,
  setPresentation: (decide) => {
    decidePresentation = decide;
  },
  onTapped: (listener) => {
    tapListeners.add(listener);
    return () => tapListeners.delete(listener);
  },
  lastTapped: () => lastTapped,
  clearLastTapped: () => {
    lastTapped = null;
  },
  openSettings: async () => {},
};
