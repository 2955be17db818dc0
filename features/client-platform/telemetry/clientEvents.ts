/*
 * Records events of the app, mirrors them to analytics and hands them to a persistent queue for
 * the server. A captured event is reduced to its allowed properties, given an id, a time and a
 * context, and then queued under the scope of environment, account and device. Before the first
 * session, events wait in memory until a flush finds a scope for them. Losses are counted by
 * reason, and a flush turns the counts into telemetry_health events before it lets the queue send.
 */
import { captureError } from '@/api/log/captureError';
import { submitClientEvents } from '@/api/wallet-core/clientReports';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { clock } from '@/platform/clock/clock';
import { trackEvent } from '../analytics';
import { type ClientRuntimeContext, getClientRuntimeContext } from '../clientRuntimeContext';
import type { ClientEventQueueScope, ClientEventRecord } from './clientEvent';
import { type ClientEventName, sanitizeClientEventProperties } from './clientEventRules';
import { createClientEventId } from './createClientEventId';
import { createPersistentEventQueue, type DropReason } from './createPersistentEventQueue';

interface CaptureOptions {
  /** Keeps the event from the analytics service. */
  skipAnalytics?: boolean;
  /** When it happened, for events that had to wait for this module. */
  occurredAt?: number;
  /**
   * Given by callers that already hold one; otherwise it is read at the time of the capture.
   */
  context?: ClientRuntimeContext;
  /** For events that may be recorded once more: the server counts them once. */
  eventId?: string;
  /**
   * Lets a caller fix the receiver before it waits for something, so that a change of account
   * meanwhile does not move the event.
   */
  scope?: ClientEventQueueScope;
}

const SCHEMA_VERSION = 2;
const MAX_EARLY_EVENTS = 100;

/**
 * One id for each load of this module, added to every event recorded here.
 */
const appSessionId = createClientEventId();
/**
 * Held in memory until a telemetry_health event with the count has been queued.
 */
const dropCounts = new Map<DropReason, number>();

/** From before the first session; they are that session's and no other's. */
const earlyEvents: { event: ClientEventRecord; baseUrl: string }[] = [];
/**
 * Set once and never cleared, so after a sign-out it still shows that there has been a session.
 */
let firstScope: ClientEventQueueScope | null = null;
let preparation = Promise.resolve();

export const clientEventQueue = createPersistentEventQueue({
  getScope: getClientEventQueueScope,
  submit: submitClientEvents,
  onError: reportFlushFailure,
  onDrop: (reason, dropped_count) => {
    countDrops(reason, dropped_count);
    const operation = 'client_event_queue_status';
    captureError(new Error('Client telemetry queue status'), { operation, reason, dropped_count });
  },
});

/** Null until the server knows this installation. */
export function getClientEventQueueScope(): ClientEventQueueScope | null {
  const { accountId, deviceId } = getWalletCoreSessionScope();
  if (!accountId || !deviceId) return null;
  // Encoding turns a ":" inside a part into "%3A", so the ":" between the parts stays unambiguous.
  const scope = [getAppApiBaseUrl(), accountId, deviceId].map(encodeURIComponent).join(':');
  firstScope ??= scope;
  return scope;
}

/** Never rejects; false when the event is lost. */
export async function queueCapturedClientEvent(
  name: ClientEventName,
  properties: Readonly<Record<string, unknown>>,
  options: CaptureOptions = {},
): Promise<boolean> {
  // Read before the wait for the context below: if the first session begins during that wait, the
  // event may still become part of it.
  const hadScope = firstScope !== null;
  const scope = options.scope ?? getClientEventQueueScope();
  const baseUrl = getAppApiBaseUrl();
  const occurredAt = new Date(options.occurredAt ?? clock.now()).toISOString();
  try {
    const allowed = sanitizeClientEventProperties(name, properties);
    // Analytics gets the reduced properties too, and gets them even if the event is then lost for
    // the server.
    if (!options.skipAnalytics) mirrorEvent(name, allowed);
    const event: ClientEventRecord = {
      eventId: options.eventId ?? createClientEventId(),
      name,
      occurredAt,
      properties: {
        ...allowed,
        analytics_schema_version: SCHEMA_VERSION,
        app_session_id: appSessionId,
      },
      context: options.context ?? (await getClientRuntimeContext()),
    };
    if (scope !== null) {
      clientEventQueue.enqueue(event, scope);
      return true;
    }
    // Without a scope, the event may wait only if there was no session when it was captured and
    // the API environment is still the same.
    if (hadScope || !isOfFirstSession(baseUrl)) {
      countDrops('legacy_unattributed', 1);
      return false;
    }
    keepEarlyEvent(event, baseUrl);
    return true;
  } catch (error) {
    captureError(error, { operation: 'queue_client_event', event_name: name });
    return false;
  }
}

/** Sends what waits, and first tells how many events were lost. Never rejects. */
export async function flushClientEvents(): Promise<void> {
  // Flushes that overlap prepare one after the other, or both could tell the same losses. The
  // catch keeps one failure from blocking the later ones.
  preparation = preparation.then(prepareFlush).catch(reportFlushFailure);
  await preparation;
  await clientEventQueue.flush();
}

async function prepareFlush(): Promise<void> {
  const scope = getClientEventQueueScope();
  if (scope === null) return;
  // An event leaves the list only after it was queued or counted as lost; if queueing throws, it
  // is still there for the next flush.
  for (let early = earlyEvents[0]; early; early = earlyEvents[0]) {
    if (isOfFirstSession(early.baseUrl)) clientEventQueue.enqueue(early.event, scope);
    else countDrops('legacy_unattributed', 1);
    earlyEvents.shift();
  }
  // Goes through a copy, since countDrops changes the map during the loop.
  for (const [reason, dropped_count] of [...dropCounts]) {
    const properties = { reason, dropped_count };
    const options = { skipAnalytics: true, scope };
    if (await queueCapturedClientEvent('telemetry_health', properties, options)) {
      // Subtracts what was told and does not clear the entry, because more may be lost during the
      // wait: with 3 told and 1 new, 1 remains for the next flush.
      countDrops(reason, -dropped_count);
    }
  }
}

/** Whether an event without a session may still count as the first one's. */
function isOfFirstSession(baseUrl: string): boolean {
  if (baseUrl !== getAppApiBaseUrl()) return false;
  // True before any session, and while the first one is the current; false after a sign-out or for
  // another account.
  return firstScope === null || firstScope === getClientEventQueueScope();
}

function keepEarlyEvent(event: ClientEventRecord, baseUrl: string): void {
  // The oldest event makes room for the new one, and the loss is counted.
  if (earlyEvents.length >= MAX_EARLY_EVENTS) {
    earlyEvents.shift();
    countDrops('queue_capacity', 1);
  }
  earlyEvents.push({ event, baseUrl });
}

/**
 * Has its own catch, so that a failure of analytics does not keep the event from the queue.
 */
function mirrorEvent(name: ClientEventName, properties: ClientEventRecord['properties']): void {
  try {
    trackEvent(name, properties);
  } catch (error) {
    captureError(error, { operation: 'track_amplitude_client_event', event_name: name });
  }
}

function countDrops(reason: DropReason, change: number): void {
  const count = (dropCounts.get(reason) ?? 0) + change;
  // An entry that falls to zero is removed, or each flush would tell of a loss of 0 events.
  if (count > 0) dropCounts.set(reason, count);
  else dropCounts.delete(reason);
}

function reportFlushFailure(error: unknown): void {
  captureError(error, { operation: 'flush_client_events' });
}
