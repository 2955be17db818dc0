/*
 * Takes a live room from the question whether the user may open one, through its creation, changes
 * and cover, to its close, with calls for state, heartbeat and presence meanwhile. Plain calls use
 * getLive, postLive and putLive. Those that accept a scope use the request or upload functions
 * directly, since the short ones have no place for it. Where the cover upload gives only a `url`,
 * a second call to updateImLiveRoom has to set it.
 */
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { type ImRecord, recordIn, toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { newImRequestId } from '../requestId';
import type { ImRequestScope } from '../requestIdentity';
import { scopedImRequest } from '../scopedImRequest';
import { uploadImFile } from '../uploadImFile';
import { getLive, LIVE_ROOT, postLive, putLive } from './callLive';

export type ImLiveBroadcastMode = 'video' | 'audio';
export type ImLiveVisibility = 'public' | 'group' | 'friends';

export interface NewImLiveRoom {
  /** Names one creation: the same id again gives the room that stands already. */
  readonly requestId?: string;
  readonly name: string;
  readonly categoryId?: string | number;
  readonly type: 'group' | 'personal' | 'official';
  readonly broadcastMode: ImLiveBroadcastMode;
  /** Both count for the rooms of groups only. */
  readonly sourceGroupId?: string;
  /**
   * The first of these stands in for `sourceGroupId` where that is left out.
   */
  readonly sourceGroupIds?: readonly string[];
  readonly visibility: ImLiveVisibility;
}

export function getImLiveEligibility(groupId?: string): Promise<ImRecord> {
  // Only undefined leaves the query out; an empty text would be sent as a group.
  return getLive('eligibility', groupId === undefined ? undefined : { groupId });
}

/** The room, if the user may see it; `previous` itself while nothing has changed. */
export async function getImLiveRoomAccess(
  roomId: string,
  previous?: ImLiveRoomAccess,
): Promise<ImLiveRoomAccess | undefined> {
  return parseImLiveRoomAccess(recordIn(await getLive('access', { roomId }), 'room'), previous);
}

/** Gives `room`, and `reused` when the user has had it already. */
export async function createImLiveRoom(
  input: NewImLiveRoom,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  const { name, categoryId, type, broadcastMode, sourceGroupIds, visibility } = input;
  // Without a `requestId` each call gets a new one, so a caller who wants to retry the same
  // creation must pass its own. For a group room with `sourceGroupIds` ['g1', 'g2'] and no
  // `sourceGroupId`, 'g1' is sent as the source. For the other types the condition is false, and
  // spreading false adds no fields, even if the input has groups.
  const json = {
    requestId: input.requestId ?? newImRequestId(),
    resolveExisting: true,
    name: name.trim(),
    categoryId,
    type,
    broadcastMode,
    ...(type === 'group' && {
      sourceGroupId: input.sourceGroupId ?? sourceGroupIds?.[0],
      sourceGroupIds,
    }),
    visibility,
  };
  return toRecord(await scopedImRequest(scope, LIVE_ROOT, { method: 'POST', json }));
}

export function prepareImLiveRoom(roomId: string): Promise<ImRecord> {
  return postLive('prepare', { roomId });
}

/** Gives `room`. The cover stays without a `coverUri`, and goes with "". */
export async function updateImLiveRoom(
  roomId: string,
  name: string,
  { coverUri, scope }: { readonly coverUri?: string; readonly scope?: ImRequestScope } = {},
): Promise<ImRecord> {
  // Stops a call for an outdated scope before any work starts. Without a scope, only the checks
  // within imRequest apply.
  scope?.requireCurrent();
  // JSON leaves out a field that is undefined but keeps "", which is how a cover that stays
  // differs from one that goes. The name is sent as given, without the trimming done at creation.
  const json = { roomId, name, coverUri };
  // imRequest first waits for the device proof and the session, and the scope can end in that
  // time, so it is asked again at the last moment.
  const beforeSend = () => scope?.requireCurrent();
  return toRecord(await imRequest(LIVE_ROOT, { method: 'PUT', json, beforeSend }));
}

/** Gives the `room`, or only the `url` of the picture, which is then for `updateImLiveRoom`. */
export async function uploadImLiveRoomCover(
  roomId: string,
  uri: string,
  { name, scope }: { readonly name?: string; readonly scope?: ImRequestScope } = {},
): Promise<ImRecord> {
  scope?.requireCurrent();
  // Name and type are fixed whatever `uri` points to, so the caller has to supply a JPEG.
  const file = { uri, name: 'live-cover.jpg', type: 'image/jpeg' };
  // An empty name counts as none and isn't sent.
  const fields = { roomId, kind: 'cover', ...(name && { name }) };
  const beforeSend = () => scope?.requireCurrent();
  return toRecord(await uploadImFile(`${LIVE_ROOT}/media`, file, { fields, beforeSend }));
}

export function updateImLiveRoomVisibility(
  roomId: string,
  visibility: ImLiveVisibility,
): Promise<ImRecord> {
  return putLive('visibility', { roomId, visibility });
}

export function closeImLiveRoom(roomId: string): Promise<ImRecord> {
  return postLive('close', { roomId });
}

export function updateImLiveBroadcastState(
  roomId: string,
  state: string,
  broadcastMode: ImLiveBroadcastMode,
): Promise<ImRecord> {
  return postLive('state', { roomId, state, broadcastMode });
}

export function heartbeatImLiveRoom(roomId: string): Promise<ImRecord> {
  // Sends a single beat; the caller keeps the rhythm and ends it.
  return postLive('heartbeat', { roomId });
}

export function updateImLivePresence(roomId: string, state: string): Promise<ImRecord> {
  return postLive('presence', { roomId, state });
}

/** Gives `roomId`, `activeUserCount`, `viewerCount` and `activeUserIds`. */
export function getImLivePresence(roomId: string): Promise<ImRecord> {
  return getLive('presence', { roomId });
}
