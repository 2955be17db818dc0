import type { LiveMediaSession } from '@/im/rtc/media/liveMediaSession';
import type { RtcConnectionState } from '@/im/rtc/media/mediaSession';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import type { NativeImMediaLease } from '@/im/rtc/mediaLease';
import type { LivePreviewMirrors, NativeLiveMediaState } from './liveMediaState';

/** What a live room uses of its media session. */
export type LiveMedia = Pick<LiveMediaSession, keyof LiveMediaSession>;

/** The joined room. */
export interface NativeLiveRoomEntry {
  readonly roomId: string;
  readonly userId: string;
  readonly session: LiveMedia;
  readonly lease: NativeImMediaLease;
  /** Settles when the room is connected, or couldn't be. */
  ready: Promise<LiveMedia>;
  /** Empty until connected. */
  peers: readonly RtcPeer[];
  /** Counts the stops of the own broadcast: one under way then is given up. */
  publicationRevision: number;
  previewMirrors: LivePreviewMirrors;
  connectionState: RtcConnectionState;
  /** From now on the entry counts as left. */
  closing?: Promise<void>;
  microphoneEnabled?: boolean;
  /** The own microphone or camera is on air, as host or as speaker. */
  publishing?: boolean;
  /** Whose media are the room's. */
  hostUserId?: string;
}

/** The broadcaster's media, out of what everybody sends. */
export function deriveMediaState(
  peers: readonly RtcPeer[],
  hostUserId: string | undefined,
): NativeLiveMediaState {
  const broadcasters = hostUserId ? peers.filter(({ userId }) => userId === hostUserId) : peers;
  const hasVideo = broadcasters.some(({ video }) => video);
  const remote = broadcasters.filter(({ local, video }) => !local && video);
  return {
    mode: hasVideo ? 'video' : 'audio',
    remoteCameraEnabled: hostUserId ? hasVideo : undefined,
    published: hasVideo || broadcasters.some(({ audio }) => audio),
    subscribed: remote.some(({ streamURL }) => Boolean(streamURL)),
    failure: broadcasters.some(
      ({ video, videoSubscriptionFailed }) => video && videoSubscriptionFailed,
    )
      ? 'subscription'
      : undefined,
  };
}
