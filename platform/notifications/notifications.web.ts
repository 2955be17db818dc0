import { keyValue } from '@/platform/key-value/keyValue';
import { readBrowserPermission } from '@/platform/permission/browserPermission';
import type {
  LocalNotification,
  NotificationChannel,
  NotificationPresentation,
  Notifications,
  ShownNotification,
} from './types';

type Listener = (notification: ShownNotification) => void;

interface Push {
  id?: string;
  title?: string;
  body?: string;
  data: Record<string, unknown>;
}

const LAUNCHING_TAP_KEY = 'browser-launching-tap';
const PUSH_TOKEN_KEY = 'browser-push-token';

const channels = new Map<string, NotificationChannel>();
const open = new Map<string, { shown: ShownNotification; browserOwn: Notification }>();
const arrivalListeners = new Set<Listener>();
const tapListeners = new Set<Listener>();
let decidePresentation: ((data: unknown) => Promise<NotificationPresentation>) | null = null;
let lastTapped = takeLaunchingTap();

// `Notification.permission` is always "denied" in a headless browser, whatever was granted.
const readPermission = () => readBrowserPermission('notifications');

async function show({ id, title, body, data, sound }: LocalNotification): Promise<void> {
  const shown = { id, data, date: Date.now() };
  for (const listener of [...arrivalListeners]) listener(shown);
  let isSilent = !sound;
  if (document.visibilityState === 'visible') {
    const presentation = await decidePresentation?.(data);
    if (!presentation?.shouldShowBanner) return;
    isSilent ||= !presentation.shouldPlaySound;
  }
  const browserOwn = new Notification(title, { body, tag: id, silent: isSilent });
  browserOwn.onclick = () => tap(id);
  browserOwn.onclose = () => {
    // One that another with the same id replaced closes after the other has opened.
    if (open.get(id)?.browserOwn === browserOwn) open.delete(id);
  };
  open.set(id, { shown, browserOwn });
}

function tap(id: string): void {
  const tapped = open.get(id);
  if (!tapped) throw new Error(`No notification "${id}" is open`);
  lastTapped = tapped.shown;
  tapped.browserOwn.close();
  for (const listener of [...tapListeners]) listener(tapped.shown);
}

function takeLaunchingTap(): ShownNotification | null {
  const stored = keyValue.get(LAUNCHING_TAP_KEY);
  keyValue.remove(LAUNCHING_TAP_KEY);
  return stored === null ? null : JSON.parse(stored);
}

/** A made-up token: nobody can reach a browser by it, but the server may keep it. */
function readPushToken(): string {
  const stored = keyValue.get(PUSH_TOKEN_KEY) ?? `browser-${crypto.randomUUID()}`;
  keyValue.set(PUSH_TOKEN_KEY, stored);
  return stored;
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
  shown: async () => [...open.values()].map(({ shown }) => shown),
  dismiss: async (id) => open.get(id)?.browserOwn.close(),
  setBadgeCount: async () => false,
  setPresentation: (decide) => {
    decidePresentation = decide;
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
  devicePushToken: async () => ({ type: 'android', data: readPushToken() }),
  platformPushToken: async () => readPushToken(),
  openSettings: async () => {},
};

const newId = () => `push-${crypto.randomUUID()}`;

/** Pushes reach no page: the journeys and the developer's console deliver them. */
const zantPushes = {
  /** Gives its id, which `tap` takes. */
  deliver: async ({ id = newId(), title = '', body = '', data }: Push): Promise<string> => {
    await show({ id, title, body, data, channelId: 'default', sound: true });
    return id;
  },
  tap,
  /** The next start finds it as the tap that started the app. */
  launchWith: ({ id = newId(), data }: Pick<Push, 'id' | 'data'>): void =>
    keyValue.set(LAUNCHING_TAP_KEY, JSON.stringify({ id, data, date: Date.now() })),
};
Object.assign(globalThis, { zantPushes });
