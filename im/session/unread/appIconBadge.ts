import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';
import { createQueue } from '@/platform/queue/createQueue';
import { addEventIds, readEventIds } from './countedEvents';
import { setAppIconBadgeCount } from './setAppIconBadgeCount';
import { toUnreadCount } from './unreadCount';
import { BACKGROUND_UNREAD_ACCOUNT_SCOPE, type BackgroundUnreadSyncPayload } from './unreadPush';

/** Whose number the app's icon shows. */
export interface PrivateUnreadBadgeOwner {
  readonly accountId: string;
  /** Of the selected address, as unread pushes name it. */
  readonly scope: string;
  /** Of the messaging user. */
  readonly userId: string;
}

interface PrivateUnreadBadgeState {
  readonly owner: PrivateUnreadBadgeOwner | null;
  readonly count: number;
  /** What is in the count already, the latest last. */
  readonly eventIds: readonly string[];
}

const KEY = 'client-platform-private-unread-badge-v1';
const MAX_EVENTS = 512;
const NOBODYS: PrivateUnreadBadgeState = { owner: null, count: 0, eventIds: [] };

const inTurn = createQueue();

/** Shows messaging's own count, which holds while the app runs, with the latest events in it. */
export async function syncForegroundPrivateUnreadBadge(
  owner: PrivateUnreadBadgeOwner,
  count: number,
  eventIds: readonly string[],
): Promise<void> {
  const held = readState();
  const isSame = held.owner !== null && matches(held.owner, owner);
  await show({
    owner,
    count: toUnreadCount(count),
    eventIds: addEventIds(isSame ? held.eventIds : [], eventIds, MAX_EVENTS),
  });
}

/** For the time until messaging knows its count: the last one stays, if it belongs to the selected account. */
export async function keepPrivateUnreadBadgeOf(
  selection: Omit<PrivateUnreadBadgeOwner, 'userId'> & { readonly userId?: string },
): Promise<void> {
  const held = readState();
  await show(held.owner && matches(held.owner, selection) ? held : NOBODYS);
}

/** For when nobody is left whom a number could belong to. */
export async function clearPrivateUnreadBadge(): Promise<void> {
  await show(NOBODYS);
}

/** Counts what a push tells, if it is for the user whose number shows. */
export async function syncBackgroundPrivateUnreadBadge(
  event: BackgroundUnreadSyncPayload,
): Promise<void> {
  const held = readState();
  if (!held.owner || !isFor(held.owner, event) || held.eventIds.includes(event.eventId)) return;
  await show({
    owner: held.owner,
    count: toUnreadCount(held.count + 1),
    eventIds: addEventIds(held.eventIds, [event.eventId], MAX_EVENTS),
  });
}

/** A message of the message center may be for all wallets of the account; the rest names its user. */
function isFor(owner: PrivateUnreadBadgeOwner, event: BackgroundUnreadSyncPayload): boolean {
  const { accountId, scope, source, recipientUserId } = event;
  if (source !== 'message') {
    return (
      recipientUserId !== undefined && matches(owner, { accountId, scope, userId: recipientUserId })
    );
  }
  const isForAll = scope === BACKGROUND_UNREAD_ACCOUNT_SCOPE;
  return isForAll && matches(owner, { accountId, scope: owner.scope, userId: recipientUserId });
}

function matches(
  owner: PrivateUnreadBadgeOwner,
  { accountId, scope, userId = owner.userId }: Parameters<typeof keepPrivateUnreadBadgeOf>[0],
): boolean {
  return owner.accountId === accountId && owner.scope === scope && owner.userId === userId;
}

/** What is stored last shows last, however long the system takes. */
async function show(state: PrivateUnreadBadgeState): Promise<void> {
  keyValue.set(KEY, JSON.stringify(state));
  await inTurn(() => setAppIconBadgeCount(readState().count));
}

function readState(): PrivateUnreadBadgeState {
  const stored = parseJson(keyValue.get(KEY) ?? '');
  if (!isRecord(stored) || !isOwner(stored.owner)) return NOBODYS;
  return {
    owner: stored.owner,
    count: toUnreadCount(stored.count),
    eventIds: readEventIds(stored.eventIds, MAX_EVENTS),
  };
}

function isOwner(value: unknown): value is PrivateUnreadBadgeOwner {
  return (
    isRecord(value) &&
    [value.accountId, value.scope, value.userId].every((id) => typeof id === 'string' && id !== '')
  );
}
