import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { clock } from '@/platform/clock/clock';
import { keyValue } from '@/platform/key-value/keyValue';
import { createSignal } from '@/platform/signal/createSignal';
import { addEventIds, readEventIds } from './countedEvents';
import { toUnreadCount } from './unreadCount';
import {
  BACKGROUND_UNREAD_ACCOUNT_SCOPE,
  type BackgroundUnreadSyncPayload,
  backgroundUnreadScopeForAddress,
  readBackgroundUnreadScope,
} from './unreadPush';

interface ScopeUnread {
  readonly count: number;
  /** What is in the count already, the latest last. */
  readonly eventIds: readonly string[];
}
type Scopes = ReadonlyMap<string, ScopeUnread>;

const KEY = 'client-platform-background-unread-v1:';
const VERSION = 2;
const MAX_EVENTS = 64;
const NOTHING: ScopeUnread = { count: 0, eventIds: [] };

const changes = createSignal<[accountId: string]>();

/** Takes over messaging's own count, which holds while the app runs, with the latest events in it. */
export function recordForegroundUnreadCount(
  accountId: string,
  scope: string,
  count: number,
  eventIds: readonly string[] = [],
): void {
  change(accountId, scope, (held) => ({
    count: toUnreadCount(count),
    eventIds: addEventIds(held.eventIds, eventIds, MAX_EVENTS),
  }));
}

/** Counts what a push tells, once however often it is told. */
export function applyBackgroundUnreadSync(event: BackgroundUnreadSyncPayload): void {
  const { accountId, scope, eventId } = event;
  change(accountId, scope, (held) =>
    held.eventIds.includes(eventId)
      ? held
      : {
          count: toUnreadCount(held.count + 1),
          eventIds: addEventIds(held.eventIds, [eventId], MAX_EVENTS),
        },
  );
}

/** What waits for one wallet address, with what waits for the whole account. */
export async function getBackgroundUnreadForWallet(
  accountId: string,
  address: string,
): Promise<number> {
  const scopes = readScopes(accountId);
  const wanted = new Set([
    BACKGROUND_UNREAD_ACCOUNT_SCOPE,
    backgroundUnreadScopeForAddress(address),
  ]);
  return toUnreadCount(
    Array.from(wanted, (scope) => scopes.get(scope)?.count ?? 0).reduce(
      (sum, count) => sum + count,
    ),
  );
}

/** Calls back with the account whose counts have changed. */
export const subscribeBackgroundUnreadTotal = changes.subscribe;

function change(
  accountId: string,
  scope: string,
  update: (held: ScopeUnread) => ScopeUnread,
): void {
  const held = readScopes(accountId);
  const scopes = new Map(held).set(scope, update(held.get(scope) ?? NOTHING));
  const record = {
    version: VERSION,
    scopes: Object.fromEntries(scopes),
    updatedAt: clock.now(),
  };
  keyValue.set(keyOf(accountId), JSON.stringify(record));
  changes.emit(accountId);
}

function readScopes(accountId: string): Scopes {
  const stored = parseJson(keyValue.get(keyOf(accountId)) ?? '');
  if (!isRecord(stored)) return new Map();
  // Earlier versions of the app counted for the account alone.
  if (stored.version === 1 && Array.isArray(stored.eventIds)) {
    return new Map([[BACKGROUND_UNREAD_ACCOUNT_SCOPE, readScope(stored)]]);
  }
  if (stored.version !== VERSION || !isRecord(stored.scopes)) return new Map();
  return new Map(
    Object.entries(stored.scopes).flatMap(([name, value]) => {
      const scope = readBackgroundUnreadScope(name);
      return scope && isRecord(value) ? [[scope, readScope(value)] as const] : [];
    }),
  );
}

function readScope({ count, eventIds }: Readonly<Record<string, unknown>>): ScopeUnread {
  return { count: toUnreadCount(count), eventIds: readEventIds(eventIds, MAX_EVENTS) };
}

function keyOf(accountId: string): string {
  return KEY + encodeURIComponent(accountId);
}
