import { ImConversationType } from '@/im/model/imEnums';
import { noticeType, unwrapBody } from '@/im/model/messageBody';
import type { ImSocialRelationship } from '@/im/model/privateQuota';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { invalidateAllImPrivateBlocks, prewarmImPrivateBlocks } from '@/im/requests/privateBlocks';
import {
  getImPrivateProjectionRevision,
  invalidateImPrivateProjections,
} from '@/im/requests/privateConversations';
import { getImPrivateGovernance } from '@/im/requests/privateGovernance';
import type { ImPrivateGovernance } from '@/im/requests/privateGovernanceRecords';
import { subscribeImRequestIdentity } from '@/im/requests/requestIdentity';
import { createSignal } from '@/platform/signal/createSignal';
import { NativeImResourceCache, privateResourceKey } from './resourceCache';

/** By this control the service tells that somebody changed what they allow the user. */
const CONTROL = 'ZANT:PrivateCacheChanged';
const MAX_CONTROL = 2048;
const EVENT_ID = /^private-cache:[0-9a-f]{32}$/;
const MAX_SEEN_EVENTS = 256;

export const PRIVATE_ACCESS_FRESH_MS = 300_000;

/** Both are keyed by `privateResourceKey`. */
export const privateRelationshipCache = new NativeImResourceCache<ImSocialRelationship>(
  PRIVATE_ACCESS_FRESH_MS,
);
export const privateGovernanceCache = new NativeImResourceCache<ImPrivateGovernance>(
  PRIVATE_ACCESS_FRESH_MS,
);

const seenEvents = new Set<string>();
const changes = createSignal();

/** Tells whenever all that was known of private chats may be wrong. */
export const subscribePrivateCacheChanges = changes.subscribe;

/** Whoever derives something of private data drops it when this has changed meanwhile. */
export const getPrivateCacheRevision = getImPrivateProjectionRevision;

export function invalidateNativeImPrivateAccess(): void {
  invalidateAllImPrivateBlocks();
  invalidateImPrivateProjections();
  privateRelationshipCache.invalidateWhere(() => true);
  privateGovernanceCache.invalidateWhere(() => true);
  changes.emit();
}

export function isPrivateCacheControl(message: ImTransportMessage): boolean {
  return noticeType(message) === CONTROL;
}

/** Whether it tells something new. */
export function applyPrivateCacheControl(message: ImTransportMessage, userId: string): boolean {
  const eventId = readControl(message, userId);
  if (!eventId || seenEvents.has(eventId)) return false;
  seenEvents.add(eventId);
  const [oldest] = seenEvents;
  if (seenEvents.size > MAX_SEEN_EVENTS && oldest) seenEvents.delete(oldest);
  invalidateNativeImPrivateAccess();
  prewarmImPrivateBlocks(userId);
  return true;
}

/** The event's id. The service sends the control in the user's own name. */
function readControl(message: ImTransportMessage, userId: string): string | undefined {
  const { conversationType, senderUserId, targetId, rawData, fields } = message;
  const isOwn =
    (conversationType === ImConversationType.PRIVATE ||
      conversationType === ImConversationType.SYSTEM) &&
    senderUserId === userId &&
    targetId === userId;
  if (!isOwn || !isPrivateCacheControl(message)) return undefined;
  const body = unwrapBody(rawData, MAX_CONTROL) ?? unwrapBody(fields, MAX_CONTROL);
  const eventId = body?.version === 1 ? body.eventId : undefined;
  return typeof eventId === 'string' && EVENT_ID.test(eventId) ? eventId : undefined;
}

/** What the other user allows, if it is known for certain. */
export async function loadNativeImPrivateAccess(
  scope: string,
  userId: string,
  force = false,
): Promise<ImPrivateGovernance | undefined> {
  const key = privateResourceKey(scope, userId);
  await privateGovernanceCache.load(key, () => getImPrivateGovernance(userId), force);
  return privateGovernanceCache.read(key);
}

subscribeImRequestIdentity(() => {
  seenEvents.clear();
  invalidateNativeImPrivateAccess();
});
