/*
 * Handles whom a live room reaches and who helps to run it: share groups, admins by group, the
 * user's own subscription and the notifications. The calls go through getLive and putLive, apart
 * from the dispatch of notifications, which builds its own request. Answers are checked only as
 * far as the lists need it; the other records go to the caller as they came.
 */
import { type ImRecord, recordsIn, toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { getLive, LIVE_ROOT, putLive } from './callLive';

export interface ImLiveSubscription {
  readonly roomId: string;
  readonly memberNotify: boolean;
  readonly followerNotify: boolean;
}

/** The groups that the room can be shared with; undefined when the service doesn't say. */
export async function listImLiveShareGroups(
  roomId: string,
): Promise<readonly string[] | undefined> {
  const { groupIds } = await getLive('share-targets', { roomId });
  // Entries that aren't text are dropped, so ['a', 7] gives ['a']. An empty list is thus an
  // answer, unlike undefined.
  return Array.isArray(groupIds) ? groupIds.filter((id) => typeof id === 'string') : undefined;
}

export async function listImLiveRoomAdmins(
  roomId: string,
  groupId: string,
): Promise<readonly ImRecord[]> {
  return recordsIn(await getLive('admins', { roomId, groupId }), 'admins');
}

export function updateImLiveRoomAdmin(
  roomId: string,
  groupId: string,
  userId: string,
  active: boolean,
): Promise<ImRecord> {
  return putLive('admins', { roomId, groupId, userId, active });
}

/** Gives `memberNotify` and `followerNotify`. */
export function getImLiveSubscription(roomId: string): Promise<ImRecord> {
  return getLive('subscription', { roomId });
}

export function updateImLiveSubscription(subscription: ImLiveSubscription): Promise<ImRecord> {
  // Both flags go out each time, so whoever changes one has to pass the present value of the
  // other.
  return putLive('subscription', { ...subscription });
}

export async function listImLiveNotifications(roomId: string): Promise<readonly ImRecord[]> {
  return recordsIn(await getLive('notifications', { roomId }), 'notifications');
}

export async function dispatchImLiveNotifications(roomId: string): Promise<ImRecord> {
  // The room travels in the query here and there is no JSON, which is why postLive doesn't fit.
  const options = { method: 'POST', searchParams: { roomId } };
  return toRecord(await imRequest(`${LIVE_ROOT}/notifications`, options));
}
