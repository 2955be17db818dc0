/*
 * Plays the system's notification service in memory. What the app shows, sets or deletes goes into
 * module state that lasts until something changes it, while the functions after the object bring
 * in arrivals and taps and read back what was done. A tap is also kept as the last one until it is
 * cleared or another follows, so code that subscribes late can still learn of it.
 */
import { clock } from '@/platform/clock/clock';
import { createFakePermission } from '@/platform/permission/fakePermission';
import type {
  DevicePushToken,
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

type Listener = (notification: ShownNotification) => void;

const arrivalListeners = new Set<Listener>();
const tapListeners = new Set<Listener>();
/**
 * Holds one decision at a time: setting another replaces it, and before the first `presentationOf`
 * gives null.
 */
let presentation: ((data: unknown) => Promise<NotificationPresentation>) | null = null;
let lastTapped: ShownNotification | null = null;
let badgeCount = 0;
let deviceToken: DevicePushToken = { type: 'android', data: 'device-token-'.padEnd(40, '0') };
let settingsOpenings = 0;

/**
 * Stamps the moment of the call, so `shown` dates its entries by when the list is read. Title,
 * text and the like are left out.
 */
const toShown = ({ id, data }: Pick<ShownNotification, 'id' | 'data'>): ShownNotification => ({
  id,
  data,
  date: clock.now(),
});

export const notifications: Notifications = {
  permission: notificationPermission.read,
  requestPermission: notificationPermission.request,
  setChannel: async (channel) => {
    notificationChannels.set(channel.id, channel);
  },
  getChannel: async (id) => {
    const channel = notificationChannels.get(id);
    // A channel without a sound counts as silenced; null means that none with this id is set.
    return channel ? { silenced: !channel.sound } : null;
  },
  deleteChannel: async (id) => {
    notificationChannels.delete(id);
  },
  show: async (notification) => {
    // A second notification with the same id replaces the first but keeps its place in the list.
    shownNotifications.set(notification.id, notification);
  },
  shown: async () => [...shownNotifications.values()].map(toShown),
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
  onReceived: (listener) => {
    arrivalListeners.add(listener);
    return () => arrivalListeners.delete(listener);
  },
  onTapped: (listener) => {
    tapListeners.add(listener);
    return () => tapListeners.delete(listener);
  },
  lastTapped: () => lastTapped,
  clearLastTapped: () => {
    lastTapped = null;
  },
  devicePushToken: async () => deviceToken,
  platformPushToken: async (projectId) => `platform-token-of-${projectId}`,
  openSettings: async () => {
    settingsOpenings += 1;
  },
};

/** A push that arrives while the app runs. */
export function receiveNotification(notification: Pick<ShownNotification, 'id' | 'data'>): void {
  // The copy keeps listeners that join during the round out of it, and each listener gets an
  // object of its own.
  for (const listener of [...arrivalListeners]) listener(toShown(notification));
}

/** Before any listener is there, it is the tap that starts the app. */
export function tapNotification(notification: Pick<ShownNotification, 'id' | 'data'>): void {
  lastTapped = toShown(notification);
  for (const listener of [...tapListeners]) listener(lastTapped);
}

export function setDevicePushToken(token: DevicePushToken): void {
  deviceToken = token;
}

/** How a notification with this data would appear while the app is open. */
export const presentationOf = async (data: unknown) => presentation?.(data) ?? null;

export const getBadgeCount = (): number => badgeCount;

/**
 * No screen opens here, so the calls are counted instead.
 */
export const countNotificationSettingsOpenings = (): number => settingsOpenings;
