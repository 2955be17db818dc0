import type { RtcPeer } from './rtcPeer';
import type { SessionParts } from './SessionParts';

type PeerParts = Pick<SessionParts, 'scope' | 'room' | 'captures' | 'remote'>;

/** Oneself first, then the others as they became known. */
export function listPeers({ scope, room, captures, remote }: PeerParts): RtcPeer[] {
  const { userId } = scope;
  const { cameraStream } = captures;
  const own: RtcPeer = {
    userId,
    local: true,
    audio: captures.producers.has('microphone'),
    video: cameraStream !== null,
    speaking: room.speakers.has(userId),
    mirrored: room.mirrors.get(userId) === true,
    streamURL: cameraStream?.url,
  };
  const others = new Map<string, RtcPeer>();
  for (const { identity, mirrored } of room.participants.values()) {
    if (identity === userId) continue;
    others.set(identity, {
      ...absent(identity),
      speaking: room.speakers.has(identity),
      mirrored: room.mirrors.get(identity) ?? mirrored,
    });
  }
  for (const { id, identity, source, paused } of room.producers.values()) {
    if (identity === userId) continue;
    const mirrored = room.mirrors.get(identity) === true;
    const peer = others.get(identity) ?? { ...absent(identity), mirrored };
    const changes: Partial<RtcPeer> =
      source === 'microphone'
        ? { audio: !paused }
        : {
            video: !paused,
            streamURL: remote.streamUrl(id),
            videoSubscriptionFailed: remote.hasFailed(id),
          };
    others.set(identity, { ...peer, ...changes });
  }
  return [own, ...others.values()];
}

const absent = (userId: string): RtcPeer => ({
  userId,
  local: false,
  audio: false,
  video: false,
  speaking: false,
  mirrored: false,
});
