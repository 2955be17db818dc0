/*
 * Joins two stores, the user's own state as a speaker and the room's peers, into what the screen
 * shows of one watched user. Each store names the room it holds, and contents for another room are
 * replaced by empty defaults. A media state is returned only while the user is connected as a
 * speaker.
 */
import { useSyncExternalStore } from 'react';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import {
  getNativeLiveCohostState,
  NO_COHOST,
  subscribeNativeLiveCohost,
} from '../media/liveCohostState';
import { type NativeLiveMediaState, nativeLiveRtcRoomId } from '../media/liveMediaState';
import { getNativeLivePeers, subscribeNativeLivePeers } from '../media/livePeers';
import type { NativeLivePeer } from '../media/nativeLivePeer';

/**
 * One shared array, so that the peers keep their identity from render to render while there are
 * none.
 */
const NOBODY: readonly NativeLivePeer[] = [];

/** The user as a speaker in the room, and how the watched user, mostly the host, arrives there. */
export function useNativeLiveCohostMedia(
  roomId: string,
  userId: string,
  mode: ImLiveBroadcastMode,
) {
  const held = useSyncExternalStore(subscribeNativeLiveCohost, getNativeLiveCohostState);
  const room = useSyncExternalStore(subscribeNativeLivePeers, getNativeLivePeers);
  const cohost = held.roomId === roomId ? held : NO_COHOST;
  const peers = room.roomId === nativeLiveRtcRoomId(roomId) ? room.peers : NOBODY;
  const watched = peers.find((peer) => peer.userId === userId);
  return {
    cameraEnabled: mode === 'video' && cohost.cameraEnabled,
    peers,
    mediaState: cohost.connected ? watchedMedia(watched, mode) : undefined,
  };
}

function watchedMedia(
  peer: NativeLivePeer | undefined,
  mode: ImLiveBroadcastMode,
): NativeLiveMediaState {
  const isVideo = mode === 'video';
  // A missing peer counts as not sending. In video mode, a peer with video sent but not yet
  // subscribed gives published true and subscribed false; in audio mode, sending alone makes both
  // true.
  const isSent = (isVideo ? peer?.video : peer?.audio) === true;
  return {
    mode,
    remoteCameraEnabled: isVideo && isSent,
    published: isSent,
    subscribed: isVideo ? peer?.videoSubscribed === true : isSent,
    failure: peer?.videoSubscriptionFailed ? 'subscription' : undefined,
  };
}
