import type { MediaSession, RtcNetworkQuality } from '@/im/rtc/media/mediaSession';
import type { NativeImMediaLease } from '@/im/rtc/mediaLease';
import { createQueue, type Queue } from '@/platform/queue/createQueue';
import type { CallAudioOutput, NativeImActiveCall } from './callState';

type Timer = ReturnType<typeof setTimeout>;

/** What belongs to one call and no screen shows. It goes with its call. */
export interface NativeImCallRuntime extends Pick<NativeImActiveCall, 'imSession'> {
  readonly callId: string;
  readonly lease: NativeImMediaLease;
  /** This device placed the call, or took it: nobody else did. */
  answerAuthorized: boolean;
  answerFlight?: Promise<void>;

  media?: MediaSession;
  /** The join that runs, or that brought us into the room. Without one the next poll joins. */
  flight?: Promise<void>;
  /** Settles when a lost session has left nothing behind. */
  recoveryCleanup?: Promise<void>;
  /** The other one has been in the room. */
  mediaConnected: boolean;
  /** Joined and sending: from now on switches act at once. */
  mediaReady: boolean;
  readonly controls: Queue;

  readonly audioControls: Queue;
  unsubscribeAudio?: () => void;
  audioPreference?: CallAudioOutput;
  automaticAudioOutput: CallAudioOutput;
  /** Counts what the phone told of its route. */
  audioRevision: number;
  audioRouteFailed: boolean;

  networkQuality?: RtcNetworkQuality;
  /** The camera is on, but sends nothing. */
  videoSuspended: boolean;
  qualityStep?: { readonly pauses: boolean; readonly timer: Timer };
  videoRecoveryTimer?: Timer;
  /** Runs, or has run out, while the other one is gone. */
  absenceTimer?: Timer;

  /** Of a wish to add video, or the answer to one. */
  videoUpgradePending: boolean;
  videoUpgradeRevision: number;
  /** By the monotonic clock. */
  lastHeartbeat: number;
}

export function createCallRuntime(
  { imSession, session, stage }: NativeImActiveCall,
  lease: NativeImMediaLease,
): NativeImCallRuntime {
  return {
    imSession,
    callId: session.callId,
    lease,
    answerAuthorized: stage === 'calling',
    mediaConnected: false,
    mediaReady: false,
    controls: createQueue(),
    audioControls: createQueue(),
    automaticAudioOutput: 'default',
    audioRevision: 0,
    audioRouteFailed: false,
    videoSuspended: false,
    videoUpgradePending: false,
    videoUpgradeRevision: 0,
    lastHeartbeat: Number.NEGATIVE_INFINITY,
  };
}
