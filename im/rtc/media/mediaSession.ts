import type { OpenRtcSocket, Rtc, RtcFacing } from '@/platform/rtc/types';
import type { AudioSession } from '../sound/audioSession';
import type { RtcRole, RtcSessionGrant, RtcTarget } from './rtcGrant';
import type { RtcPeer } from './rtcPeer';

/** "ended" is final, and may be told twice. */
export type RtcConnectionState = 'connecting' | 'connected' | 'reconnecting' | 'ended';

export type RtcNetworkQuality = 'unknown' | 'poor' | 'good' | 'excellent';

export interface RtcPublication {
  readonly microphone: boolean;
  readonly camera: boolean;
  /** The last one where left out. */
  readonly facing?: RtcFacing;
}

/** What a call or a live room sees of its connection to the media server. */
export interface MediaSession {
  /** Resolves once the room is joined; whoever sees it fail calls `disconnect`. */
  connect(target: RtcTarget, grant?: RtcSessionGrant): Promise<void>;
  /** Settles when nothing of the session is left; the same promise each time. */
  disconnect(): Promise<void>;

  readonly role: RtcRole | undefined;
  /** False once the session has ended without a chance of coming back. */
  readonly recoveryAllowed: boolean;
  /** The own camera is on, and nobody else sees it. */
  readonly preview: boolean;
  readonly cameraBeautyEnabled: boolean;
  /** A new list each time: components take `useRtcPeers`. */
  peers(): readonly RtcPeer[];
  /** Calls after each change of the above; gives the function that ends it. */
  subscribe(listener: () => void): () => void;
  /** Subscribes anew to what the user sends. */
  ensurePeer(userId: string, kind: 'audio' | 'video'): Promise<void>;

  /** Both sources, or neither: when one fails, both are off. */
  publish(publication: RtcPublication): Promise<void>;
  pausePublication(): Promise<void>;
  setMicrophoneEnabled(isEnabled: boolean): Promise<void>;
  setCameraEnabled(isEnabled: boolean, facing: RtcFacing): Promise<void>;
  previewCamera(facing?: RtcFacing): Promise<void>;
  switchCamera(facing: RtcFacing): Promise<void>;
  setCameraBeauty(isEnabled: boolean): Promise<void>;
  /** Keeps the camera, but sends nothing of it. */
  setVideoSuspended(isSuspended: boolean): Promise<void>;
  setPlaybackMuted(isMuted: boolean): void;
  retryVideo(): Promise<void>;
  /** Every 3 seconds while connected; gives the function that ends it. */
  subscribeQuality(listener: (quality: RtcNetworkQuality) => void): () => void;
}

/** What a session needs around it; tests play each of them. */
export interface MediaSessionPorts {
  readonly openSocket: OpenRtcSocket;
  readonly rtc: Rtc;
  readonly requestGrant: (target: RtcTarget, signal: AbortSignal) => Promise<RtcSessionGrant>;
  readonly sound: Pick<AudioSession, 'startAudioSession' | 'stopAudioSession' | 'ensureAudioRoute'>;
}
