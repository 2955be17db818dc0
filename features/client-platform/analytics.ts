import { ANALYTICS_ORIGIN } from '@/config/deployment';
import { getEnvConfig } from '@/config/environment';
import { clock } from '@/platform/clock/clock';
import { httpFetch } from '@/platform/http/http';
import { keyValue } from '@/platform/key-value/keyValue';
import type { EventProperties } from './telemetry/clientEventRules';
import { createClientEventId } from './telemetry/createClientEventId';

/** As the service's HTTP API takes it. Address, model and system of the phone are not told. */
interface AnalyticsEvent {
  event_type: string;
  event_properties: EventProperties;
  device_id: string;
  user_id?: string;
  time: number;
  /** Lets the service count a repeated event once. */
  insert_id: string;
}

const DEVICE_ID_KEY = 'analytics-device-id-v1';
const USER_ID = /^wallet-app:[A-Za-z0-9%._:-]+:[1-9]\d*$/;
const SEND_DELAY_MS = 1000;
const RETRY_DELAY_MS = 60_000;
const MAX_WAITING = 200;

let isStarted = false;
let userId: string | undefined;
let appOpened: 'untold' | 'wanted' | 'told' = 'untold';
let waiting: AnalyticsEvent[] = [];
let isSendDue = false;

const isWanted = () => getEnvConfig().amplitudeEnabled;

/** Until then events are dropped, and stay dropped without an address to send them to. */
export async function initializeAmplitude(): Promise<void> {
  if (isStarted || !isWanted() || !getEnvConfig().amplitudeApiKey || !ANALYTICS_ORIGIN) return;
  isStarted = true;
  tellAppOpened();
}

export function trackEvent(name: string, properties: EventProperties = {}): void {
  if (!isStarted || !isWanted()) return;
  const event: AnalyticsEvent = {
    event_type: name,
    event_properties: properties,
    device_id: readDeviceId(),
    user_id: userId,
    time: clock.now(),
    insert_id: createClientEventId(),
  };
  waiting = [...waiting, event].slice(-MAX_WAITING);
  if (!isSendDue) sendLater(SEND_DELAY_MS);
}

/** Anything but an id that the app has formed itself counts as nobody. */
export function identifyUser(id: string): void {
  const trimmed = id.trim();
  userId = USER_ID.test(trimmed) ? trimmed : undefined;
}

export function resetAmplitudeUser(): void {
  userId = undefined;
}

/** Counts once for each start. */
export function trackAppOpened(): void {
  if (appOpened === 'untold') appOpened = 'wanted';
  tellAppOpened();
}

function tellAppOpened(): void {
  if (!isStarted || !isWanted() || appOpened !== 'wanted') return;
  appOpened = 'told';
  trackEvent('App Opened');
}

function sendLater(delay: number): void {
  isSendDue = true;
  setTimeout(send, delay);
}

async function send(): Promise<void> {
  const events = waiting;
  waiting = [];
  const isTaken = await post(events);
  if (!isTaken) waiting = [...events, ...waiting].slice(-MAX_WAITING);
  isSendDue = false;
  if (waiting.length > 0) sendLater(isTaken ? SEND_DELAY_MS : RETRY_DELAY_MS);
}

/** False when it may be tried again. */
async function post(events: readonly AnalyticsEvent[]): Promise<boolean> {
  try {
    const { status } = await httpFetch(`${ANALYTICS_ORIGIN}/2/httpapi`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ api_key: getEnvConfig().amplitudeApiKey, events }),
      credentials: 'omit',
    });
    return status < 500 && status !== 429;
  } catch {
    return false;
  }
}

function readDeviceId(): string {
  const stored = keyValue.get(DEVICE_ID_KEY);
  if (stored !== null) return stored;
  const id = createClientEventId();
  keyValue.set(DEVICE_ID_KEY, id);
  return id;
}
