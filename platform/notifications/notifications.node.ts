import { createFakePermission } from '@/platform/permission/fakePermission';
import type {
  LocalNotification,
  NotificationChannel,
  NotificationPresentation,
  Notifications,
  ShownNotification,
} from './types';

export const notificationPermission = createFakePermission();
export const notificationChannels = new Map<string, NotificationChannel>();
/** What stands in the system's list, by id. */
export const shownNotifications = new Map<string, LocalNotification>();

const tapListeners = new Set<(notification: ShownNotification) => void>();
let presentation: ((data: unknown) => Promise<NotificationPresentation>) | null = null;
let lastTapped: ShownNotification | null = null;
let badgeCount = 0;
let settingsOpenings = 0;

export const notifications: Notifications = {
  permission: notificationPermission.read,
  requestPermission: notificationPermission.request,
  setChannel: async (channel) => {
    notificationChannels.set(channel.id, channel);
  },
  getChannel: async (id) => {
    const channel = notificationChannels.get(id);
    return channel ? { silenced: !channel.sound } : null;
  },
  deleteChannel: async (id) => {
    notificationChannels.delete(id);
  },
  show: async (notification) => {
    shownNotifications.set(notification.id, notification);
  },
  shown: async () => [...shownNotifications.values()].map(({ id, data }) => ({ id, data })),
  dismiss: async (id) => {
    shownNotifications.delete(id);
  },
  setBadgeCount: async (count) => {
    badgeCount = count;
    return true;
  },
  setPresentation: (decide) => {
    presentation = decide;
  },
  onTapped: (listener) => {
    tapListeners.add(listener);
    return () => tapListeners.delete(listener);
  },
  lastTapped: () => lastTapped,
  clearLastTapped: () => {
    lastTapped = null;
  },
  openSettings: async () => {
    settingsOpenings += 1;
  },
};

export function tapNotification(notification: ShownNotification): void {
  lastTapped = notification;
  for (const listener of [...tapListeners]) listener(notification);
}

/** How a notification with this data would appear while the app is open. */
export const presentationOf = async (data: unknown) => presentation?.(data) ?? null;

export const getBadgeCount = (): number => badgeCount;

export const countNotificationSettingsOpenings = (): number => settingsOpenings;
