import type { PermissionState } from '@/platform/permission/types';

export interface NotificationChannel {
  id: string;
  /** Shown in the system settings. */
  name: string;
  importance: 'high' | 'default' | 'low';
  /** Whether alerts play the system's sound. */
  sound: boolean;
  showBadge: boolean;
  /** Pauses and vibrations in milliseconds; none when absent. */
  vibration?: readonly number[];
  lightColor?: string;
}

export interface LocalNotification {
  /** A later notification with the same id takes the place of this one. */
  id: string;
  title: string;
  body: string;
  data: Record<string, unknown>;
  channelId: string;
  sound: boolean;
  /** Where the channel doesn't decide it. */
  priority?: 'high' | 'low';
}

/** A notification as the system knows it; its data comes from outside. */
export interface ShownNotification {
  id: string;
  data: unknown;
  /** When it arrived, in milliseconds. */
  date: number;
}

/** Of the push service that the phone itself uses. */
export interface DevicePushToken {
  type: string;
  data: unknown;
}

/** How a notification appears that arrives while the app is open. */
export interface NotificationPresentation {
  shouldShowBanner: boolean;
  shouldShowList: boolean;
  shouldPlaySound: boolean;
  shouldSetBadge: boolean;
}

export interface Notifications {
  permission(): Promise<PermissionState>;
  requestPermission(): Promise<PermissionState>;
  /** Creates the channel, or changes what the system still lets an app change. */
  setChannel(channel: NotificationChannel): Promise<void>;
  /** Null for a channel that the system doesn't know; `silenced` when its sound is set to none. */
  getChannel(id: string): Promise<{ silenced: boolean } | null>;
  deleteChannel(id: string): Promise<void>;
  show(notification: LocalNotification): Promise<void>;
  shown(): Promise<ShownNotification[]>;
  /** Also drops one that is still waiting to be shown. */
  dismiss(id: string): Promise<void>;
  /** Whether the launcher shows badges at all. */
  setBadgeCount(count: number): Promise<boolean>;
  /** Until this is set, nothing appears while the app is open. */
  setPresentation(decide: (data: unknown) => Promise<NotificationPresentation>): void;
  /** Notifications that arrive while the app runs. Gives a function that ends the subscription. */
  onReceived(listener: (notification: ShownNotification) => void): () => void;
  /** Gives a function that ends the subscription. */
  onTapped(listener: (notification: ShownNotification) => void): () => void;
  /** The newest tap, also the one that started the app, until it is cleared. */
  lastTapped(): ShownNotification | null;
  clearLastTapped(): void;
  devicePushToken(): Promise<DevicePushToken>;
  /** By which the platform's push service reaches this installation of the project's app. */
  platformPushToken(projectId: string): Promise<string>;
  /** The app's notification page in the system settings. */
  openSettings(): Promise<void>;
}
