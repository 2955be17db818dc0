import type { PrivateCallMediaType, PrivateCallStatus } from '@/im/requests/privateCalls';
import type { MediaRights } from '../../media/MediaRoom';
import type { Person } from '../people/People';

export type Call = {
  readonly id: string;
  readonly caller: Person;
  readonly callee: Person;
  mediaType: PrivateCallMediaType;
  status: PrivateCallStatus;
  readonly ringsUntil: number;
  /** Each sign of life moves it on. */
  expiresAt: number;
  /** The login that the call was answered with. */
  answeredBy?: string;
  connectedAt?: number;
  /** Who would like to add video. */
  wantsVideo?: Person;
};

/** What both may do in their room. */
export const TALKER: MediaRights = {
  role: 'participant',
  canPublish: true,
  canPublishVideo: true,
  microphoneMuted: false,
};

export function roomOf({ id }: Call): string {
  return `call:${id}`;
}

export function isAnswered({ status }: Call): boolean {
  return status === 'accepted' || status === 'connected';
}

export function otherIn({ caller, callee }: Call, person: Person): Person {
  return person === caller ? callee : caller;
}

/** Ringing doesn't keep the called one from anything. */
export function isBusyWith({ caller, callee, status }: Call, person: Person): boolean {
  if (status === 'ended') return false;
  return person === caller || (person === callee && status !== 'ringing');
}

export function describeCall(call: Call) {
  const { id, caller, callee, mediaType, status, ringsUntil, expiresAt, wantsVideo } = call;
  return {
    reservationId: id,
    callerUserId: caller.userId,
    calleeUserId: callee.userId,
    mediaType,
    status,
    ringExpiresAt: new Date(ringsUntil).toISOString(),
    expiresAt: new Date(expiresAt).toISOString(),
    ...(wantsVideo && { videoUpgradeRequestedBy: wantsVideo.userId }),
  };
}
