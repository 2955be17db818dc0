/*
 * Works out what a seat shows of its microphone, and whether somebody has video to show.
 */
import type { NativeLivePeer } from '../media/nativeLivePeer';
import type { LiveSeat } from './liveSeat';

/** Also the keys of their texts. */
export type LiveMicState =
  'social.liveMutedState' | 'social.liveSpeakingRole' | 'social.liveMicOpenState';

/** Undefined where none is to be shown. */
export function liveSeatMicState(
  seat: LiveSeat | undefined,
  live: boolean,
): LiveMicState | undefined {
  // Muted is tested before speaking, so a seat with both flags counts as muted.
  if (!seat?.online || !live) return undefined;
  if (seat.muted) return 'social.liveMutedState';
  return seat.speaking ? 'social.liveSpeakingRole' : 'social.liveMicOpenState';
}

export function liveSeatHasVideo(
  userId: string,
  peers: readonly Pick<NativeLivePeer, 'userId' | 'video'>[],
  localUserId: string | undefined,
  localVideo = false,
): boolean {
  // The viewer's own video comes from the argument and not from the peers. Without a localUserId
  // the user is looked up among the peers.
  if (userId === localUserId) return localVideo;
  return peers.some((peer) => peer.userId === userId && peer.video);
}
