import type * as microphones from '@/im/requests/live/microphones';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import type { NativeLiveCohostState } from '../media/liveCohostState';
import type { expectNativeLivePeer } from '../media/livePeers';
import type * as liveSession from '../media/liveSession';
import type { readLiveHosts } from './liveHosts';

/** What the room's screen holds, read anew at every step. */
export interface MicQueueInput {
  readonly enabled: boolean;
  readonly canManage: boolean;
  /** The user hears the room: only then can they be promoted. */
  readonly audienceJoined: boolean;
  readonly creatorUserId: string;
  readonly broadcastMode: ImLiveBroadcastMode;
  readonly microphoneEnabled: boolean;
  readonly resumeAudienceAfterCohost: () => Promise<unknown>;
  readonly onError: (text: string | null) => void;
  /** The screen and the app are in front. */
  readonly isActive: boolean;
}

export interface MicQueuePorts {
  /** Whether the user still messages and this room shows. */
  readonly isCurrent: () => boolean;
  readonly input: () => MicQueueInput;
  readonly service: typeof microphones;
  readonly readHosts: typeof readLiveHosts;
  readonly askPermissions: typeof requestMediaCapturePermissions;
  readonly cohost: () => NativeLiveCohostState;
  readonly expectPeer: typeof expectNativeLivePeer;
  readonly media: Pick<typeof liveSession, 'startNativeLiveCohost' | 'stopNativeLiveCohost'>;
}
