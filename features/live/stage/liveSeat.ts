import type { NativeImProfile } from '@/im/requests/nativeImProfile';

/** Somebody who holds a seat in a live room, as all its views show them. */
export interface LiveSeat {
  readonly userId: string;
  /** "host" is the room's creator, everybody else a "cohost". */
  readonly role: 'host' | 'cohost';
  /** The creator and the room's presenters; the other co-hosts are guests. */
  readonly isPresenter: boolean;
  readonly online: boolean;
  readonly muted: boolean;
  readonly speaking: boolean;
  readonly profile?: NativeImProfile;
  /** What the viewer may do to this seat; only true allows it. */
  readonly canDisconnect?: boolean;
  readonly canChangeMicrophone?: boolean;
  /** A moderator has blocked this microphone. */
  readonly microphoneMuted?: boolean;
}

/** By user id. */
export type LiveProfiles = ReadonlyMap<string, NativeImProfile>;

export type LiveRoomStatus = 'joining' | 'waiting' | 'live' | 'ended';
