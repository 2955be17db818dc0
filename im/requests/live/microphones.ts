import { type ImRecord, recordIn, recordsIn } from '../answers';
import { getLive, postLive, putLive } from './callLive';

/** Gives the request; so do the two below. */
export function requestImLiveMic(roomId: string): Promise<ImRecord> {
  return postLive('mic-requests', { roomId });
}

export async function getImLiveMicRequest(roomId: string): Promise<ImRecord | undefined> {
  return recordIn(await getLive('mic-request', { roomId }), 'request');
}

export function decideImLiveMicInvitation(
  requestId: string | number,
  action: string,
): Promise<ImRecord> {
  return postLive('mic-invitations/decision', { requestId, action });
}

export async function listImLiveMicRequests(roomId: string): Promise<readonly ImRecord[]> {
  return recordsIn(await getLive('mic-requests', { roomId }), 'requests');
}

/** Hosts approve or reject; whoever asked may cancel. */
export function reviewImLiveMic(
  requestId: string | number,
  action: 'approve' | 'reject' | 'cancel',
): Promise<ImRecord> {
  return postLive('mic-requests/decision', { requestId, action });
}

export function clearImLiveMicRequests(roomId: string): Promise<ImRecord> {
  return postLive('mic-requests/clear', { roomId });
}

export function inviteImLiveMic(roomId: string, userId: string): Promise<ImRecord> {
  return postLive('mic-invitations', { roomId, userId });
}

export async function listImLiveRoomHosts(roomId: string): Promise<readonly ImRecord[]> {
  return recordsIn(await getLive('hosts', { roomId }), 'hosts');
}

/** Takes a co-host off the microphone when `active` is false. */
export function updateImLiveRoomHost(
  roomId: string,
  userId: string,
  active: boolean,
): Promise<ImRecord> {
  return putLive('hosts', { roomId, userId, active });
}

export function updateImLiveMicrophone(
  roomId: string,
  userId: string,
  muted: boolean,
): Promise<ImRecord> {
  return putLive('hosts/microphone', { roomId, userId, muted });
}

/** Gives `presenters` and their `limit`. */
export function listImLivePresenters(roomId: string): Promise<ImRecord> {
  return getLive('presenters', { roomId });
}

export function updateImLivePresenter(
  roomId: string,
  userId: string,
  active: boolean,
): Promise<ImRecord> {
  return putLive('presenters', { roomId, userId, active });
}
