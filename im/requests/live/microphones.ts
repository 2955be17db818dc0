/*
 * Manages who speaks in a live room: requests for the microphone, invitations, hosts and
 * presenters. Requests and hosts that are read go through the parsers of the model, so callers get
 * typed values; the plain changes and the presenters come back as unparsed records. Requests and
 * invitations are decided on by their request id alone, while hosts and presenters are named by
 * room and user.
 */
import {
  type ImLiveMicRequest,
  type ImLiveRoomHost,
  parseImLiveMicRequest,
  parseImLiveRoomHost,
} from '@/im/model/live/liveSpeakers';
import { type ImRecord, recordIn, recordsIn } from '../answers';
import { getLive, postLive, putLive } from './callLive';

/** The own request, as the two below give it. Undefined when the service names none. */
export async function requestImLiveMic(roomId: string): Promise<ImLiveMicRequest | undefined> {
  // The parser gets the whole answer here. The read below has to take the record out of `request`
  // first.
  return parseImLiveMicRequest(await postLive('mic-requests', { roomId }));
}

export async function getImLiveMicRequest(roomId: string): Promise<ImLiveMicRequest | undefined> {
  return parseImLiveMicRequest(recordIn(await getLive('mic-request', { roomId }), 'request'));
}

export async function decideImLiveMicInvitation(
  requestId: string | number,
  action: 'accept' | 'reject',
): Promise<ImLiveMicRequest | undefined> {
  return parseImLiveMicRequest(await postLive('mic-invitations/decision', { requestId, action }));
}

export async function listImLiveMicRequests(roomId: string): Promise<readonly ImLiveMicRequest[]> {
  const requests = recordsIn(await getLive('mic-requests', { roomId }), 'requests');
  // An entry that the parser can't read becomes an empty list, which flatMap drops. Three entries
  // with one unreadable give two requests, and the list doesn't fail.
  return requests.flatMap((request) => parseImLiveMicRequest(request) ?? []);
}

/** Hosts approve or reject; whoever asked may cancel. */
export function reviewImLiveMic(
  requestId: string | number,
  action: 'approve' | 'reject' | 'cancel',
): Promise<ImRecord> {
  // One path serves all three actions, and no room or role is sent along, so nothing here stops a
  // caller from choosing an action that the user may not take.
  return postLive('mic-requests/decision', { requestId, action });
}

export function clearImLiveMicRequests(roomId: string): Promise<ImRecord> {
  return postLive('mic-requests/clear', { roomId });
}

export function inviteImLiveMic(roomId: string, userId: string): Promise<ImRecord> {
  return postLive('mic-invitations', { roomId, userId });
}

export async function listImLiveRoomHosts(roomId: string): Promise<readonly ImLiveRoomHost[]> {
  const hosts = recordsIn(await getLive('hosts', { roomId }), 'hosts');
  // Unreadable hosts are left out, as with the requests above, so the list can be shorter than the
  // one in the answer.
  return hosts.flatMap((host) => parseImLiveRoomHost(host) ?? []);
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
  // Sends the wanted state and not a switch, so a repeated call asks for the same thing again.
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
