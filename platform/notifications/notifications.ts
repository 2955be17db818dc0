/*
 * Carries the `Notifications` contract out with Expo's notifications on Android. Calls go straight
 * to the system, and no state is kept here. Whatever comes back, be it a listed notification, an
 * arrival or a tap, passes through `toShown`, so callers see only id, data and date. Channels are
 * the exception: `setChannel` writes the sound that `getChannel` later reads back as `silenced`.
 */
import { applicationId } from 'expo-application';
import * as System from 'expo-notifications';
import { Linking } from 'react-native';
import type { Notifications, ShownNotification } from './types';

const importance = {
  high: System.AndroidImportance.HIGH,
  default: System.AndroidImportance.DEFAULT,
  low: System.AndroidImportance.LOW,
};

const priorities = {
  high: System.AndroidNotificationPriority.HIGH,
  low: System.AndroidNotificationPriority.LOW,
};

const toShown = ({ request, date }: System.Notification): ShownNotification => ({
  id: request.identifier,
  data: request.content.data,
  date,
});

export const notifications: Notifications = {
  permission: () => System.getPermissionsAsync(),
  requestPermission: () => System.requestPermissionsAsync(),
  // `sound: false` is stored as null, which is what `getChannel` looks for. Vibration is on as
  // soon as a pattern is given, and the pattern is copied because the contract's array is
  // readonly. Absent options are left out rather than passed as undefined.
  setChannel: async ({ id, name, showBadge, sound, vibration, lightColor, ...channel }) => {
    await System.setNotificationChannelAsync(id, {
      name,
      showBadge,
      importance: importance[channel.importance],
      sound: sound ? 'default' : null,
      enableVibrate: vibration !== undefined,
      ...(vibration && { vibrationPattern: [...vibration] }),
      ...(lightColor && { lightColor }),
    });
  },
  getChannel: async (id) => {
    const channel = await System.getNotificationChannelAsync(id);
    return channel && { silenced: channel.sound === null };
  },
  deleteChannel: (id) => System.deleteNotificationChannelAsync(id),
  // The trigger names only a channel and no time, so the notification is due at once. The id
  // becomes the system's identifier, by which `dismiss` finds it again.
  show: async ({ id, title, body, data, channelId, sound, priority }) => {
    await System.scheduleNotificationAsync({
      identifier: id,
      content: {
        title,
        body,
        data,
        sound: sound ? 'default' : false,
        ...(priority && { priority: priorities[priority] }),
      },
      trigger: { channelId },
    });
  },
  shown: async () => (await System.getPresentedNotificationsAsync()).map(toShown),
  // An id may be on display or still scheduled, so both are tried.
  dismiss: async (id) => {
    await Promise.all([
      System.dismissNotificationAsync(id),
      System.cancelScheduledNotificationAsync(id),
    ]);
  },
  setBadgeCount: (count) => System.setBadgeCountAsync(count),
  setPresentation: (decide) =>
    System.setNotificationHandler({
      // The decision rests on the data alone; id and date are not passed on.
      handleNotification: (notification) => decide(toShown(notification).data),
    }),
  onReceived: (listener) => {
    const subscription = System.addNotificationReceivedListener((notification) =>
      listener(toShown(notification)),
    );
    return () => subscription.remove();
  },
  onTapped: (listener) => {
    const subscription = System.addNotificationResponseReceivedListener((response) =>
      listener(toShown(response.notification)),
    );
    return () => subscription.remove();
  },
  lastTapped: () => {
    const response = System.getLastNotificationResponse();
    return response && toShown(response.notification);
  },
  clearLastTapped: () => System.clearLastNotificationResponse(),
  devicePushToken: () => System.getDevicePushTokenAsync(),
  platformPushToken: async (projectId) => (await System.getExpoPushTokenAsync({ projectId })).data,
  // The intent names this app's package to reach its notification page. If it is rejected, the
  // app's general settings page opens instead.
  openSettings: async () => {
    try {
      await Linking.sendIntent('android.settings.APP_NOTIFICATION_SETTINGS', [
        { key: 'android.provider.extra.APP_PACKAGE', value: applicationId ?? '' },
      ]);
    } catch {
      await Linking.openSettings();
    }
  },
};
