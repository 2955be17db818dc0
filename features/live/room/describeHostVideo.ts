/*
 * Picks what the stage shows of the host by a chain of early returns, where the first match wins.
 * States of the whole room come first, then the host's own camera, then what a viewer receives.
 * VideoRoom draws by `isShown` and `title`, and VideoRoomTop offers a retry by `canRetry`.
 */
import '@/ui/i18n/messages/liveDirectory';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { LiveRoomPresentation } from './liveRoomPresentation';

export interface HostVideo {
  /** The host is to be seen. */
  readonly isShown: boolean;
  /** Something is said in place of the picture. */
  readonly needsState: boolean;
  readonly isLoading: boolean;
  readonly title: MessageKey;
  readonly hint?: MessageKey;
  /** Pressing it may bring the picture. */
  readonly canRetry: boolean;
}

type Input = Pick<
  LiveRoomPresentation,
  | 'room'
  | 'status'
  | 'streamPaused'
  | 'previewFlow'
  | 'cameraEnabled'
  | 'mediaState'
  | 'peers'
  | 'starting'
>;

/** What the stage shows of the host. */
export function describeHostVideo(input: Input): HostVideo {
  const { room, status, streamPaused, previewFlow, cameraEnabled, mediaState } = input;
  const plain = { needsState: false, isLoading: false, canRetry: false } as const;
  const said = { ...plain, isShown: false, needsState: true } as const;
  // Must stand before the status checks: a preview can run while the status is 'waiting', which
  // would hide the picture.
  if (previewFlow) return { ...plain, isShown: cameraEnabled, title: 'social.liveHostCameraOff' };
  if (status === 'joining')
    return { ...said, isLoading: true, title: 'social.liveConnectingShort' };
  if (status === 'ended') return { ...said, title: 'social.liveEndedState' };
  if (streamPaused) return { ...said, title: 'social.livePaused' };
  if (status === 'waiting') return { ...said, title: 'social.liveNotOnAir' };
  if (room.canHost) return { ...plain, isShown: cameraEnabled, title: 'social.liveHostCameraOff' };
  const isHostThere = input.peers.some(({ userId }) => userId === room.creatorUserId);
  // Undefined doesn't count as off, and a false flag is heeded only while the host is among the
  // peers.
  if (isHostThere && mediaState.remoteCameraEnabled === false)
    return { ...said, title: 'social.liveHostCameraOff' };
  // `isShown` stays true beside the message, so an open viewer window isn't closed by a failure.
  if (mediaState.failure) {
    const title = 'social.liveVideoUnavailableTitle';
    const hint = 'social.liveVideoUnavailableHint';
    return { ...plain, isShown: true, needsState: true, title, hint, canRetry: true };
  }
  const isWaiting = !mediaState.subscribed;
  const title = 'social.liveVideoLoadingTitle';
  return { ...plain, isShown: true, needsState: isWaiting, isLoading: isWaiting, title };
}
