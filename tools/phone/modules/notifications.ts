/*
 * Answers for notification permissions, channels, presented notifications and background tasks.
 * Channels and task names are asked of the device by name and presented notifications live on it
 * too, whereas the last tapped one is a variable of this launch. Scheduling puts a notification
 * straight among the presented ones, from which dismissing removes it.
 */
import type { Service } from '../NativeSide';

const ignore = () => undefined;

/** Notifications, their channels and the pushes that bring them. */
export const notifications: Service = ({ device, launch }) => {
  // Clearing changes only this variable; launch.tapped itself stays as it was.
  let lastTapped = launch.tapped;
  const channels = device.keep('notification channels', () => new Map<string, object>());
  const tasks = device.keep('notification tasks', () => new Set<string>());
  return {
    expo: {
      ExpoNotificationPermissionsModule: {
        getPermissionsAsync: () => device.permissions.read('notifications'),
        requestPermissionsAsync: () => device.permissions.request('notifications'),
      },
      ExpoNotificationChannelManager: {
        getNotificationChannelAsync: (id: string) => channels.get(id) ?? null,
        setNotificationChannelAsync: (id: string, channel: object) => {
          // Replaces the whole channel, so settings absent from the new object are gone. An id
          // inside the channel object would win over the argument, since it is spread last.
          channels.set(id, { id, ...channel });
          return channels.get(id);
        },
        deleteNotificationChannelAsync: (id: string) => {
          // The braces keep the boolean of the Map's delete from being returned to the app.
          channels.delete(id);
        },
      },
      ExpoNotificationsEmitter: {
        getLastNotificationResponse: () => lastTapped,
        clearLastNotificationResponse: () => {
          lastTapped = null;
        },
      },
      ExpoNotificationPresenter: {
        // A fresh array, so later changes to the device's Map don't show in a list already given
        // out.
        getPresentedNotificationsAsync: () => [...device.notifications.values()],
        dismissNotificationAsync: (id: string) => {
          device.notifications.delete(id);
        },
      },
      ExpoNotificationScheduler: {
        scheduleNotificationAsync: (identifier: string, content: object, trigger: object) => {
          const request = { identifier, content, trigger };
          // The trigger is recorded but not waited for. Scheduling again with the same identifier
          // replaces the former notification and its date.
          device.notifications.set(identifier, { request, date: device.now() });
          return identifier;
        },
        // All are shown at once.
        cancelScheduledNotificationAsync: ignore,
      },
      ExpoBadgeModule: { setBadgeCountAsync: () => true },
      ExpoPushTokenManager: { getDevicePushTokenAsync: () => 'push-token-of-the-trial' },
      ExpoBackgroundNotificationTasksModule: {
        registerTaskAsync: (name: string) => {
          // Registering a name twice leaves one entry.
          tasks.add(name);
        },
      },
      ExpoTaskManager: {
        EVENT_NAME: 'TaskManager.executeTask',
        isAvailableAsync: () => true,
        isTaskRegisteredAsync: (name: string) => tasks.has(name),
        notifyTaskFinishedAsync: ignore,
      },
    },
  };
};
