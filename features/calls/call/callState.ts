import type { PrivateCallMediaType, PrivateCallReservation } from '@/im/requests/privateCalls';
import type { MediaSession } from '@/im/rtc/media/mediaSession';
import type { AudioOutput } from '@/im/rtc/sound/audioRouteState';
import type { NativeImSessionCapture } from '@/im/session/sessionCapture';
import type { RtcFacing } from '@/platform/rtc/types';

/** "connected" once the other one has been in the room. */
export type NativeImCallStage = 'incoming' | 'calling' | 'connecting' | 'connected';

/** "default" leaves the choice to the phone. */
export type CallAudioOutput = 'default' | AudioOutput;

/** The call as screens see it; each change makes a new record. */
export interface NativeImActiveCall {
  readonly reservation: PrivateCallReservation;
  readonly session: { readonly callId: string };
  readonly otherUserId: string;
  /** Turns to "video" when both want to see each other. */
  readonly mediaType: PrivateCallMediaType;
  readonly stage: NativeImCallStage;
  /** Whose call it is. */
  readonly imSession: NativeImSessionCapture;
}

/** What the call screen draws. What people chose before the call is joined counts from then on. */
export interface NativeImCallState {
  readonly active: NativeImActiveCall | null;
  /** The joined room; null also while a lost connection is being restored. */
  readonly room: MediaSession | null;
  /** A text to be shown. */
  readonly error: string | null;
  readonly microphoneEnabled: boolean;
  readonly cameraEnabled: boolean;
  /** Null while the route is unknown. */
  readonly audioOutput: CallAudioOutput | null;
  readonly audioOutputs: readonly CallAudioOutput[];
  readonly playbackMuted: boolean;
  readonly cameraFacing: RtcFacing;
  readonly remoteVideoAvailable: boolean;
  /** The other one is there, without a picture. */
  readonly remoteCameraOff: boolean;
  /** The other one was there, and may come back. */
  readonly isOtherGone: boolean;
  /** Whether the camera goes on as soon as an audio call turns into a video call. */
  readonly videoUpgradeCameraEnabled: boolean;
}

/** Why a call ends. */
export type CallEndReason =
  | 'hangup'
  | 'reject'
  | 'busy'
  | 'no_response'
  | 'connect_timeout'
  | 'connect_failed'
  | 'identity_changed'
  | 'lease_lost'
  | 'pip_dismissed'
  | 'permission_revoked'
  /** The service said so. */
  | 'ended'
  | 'answered_elsewhere';

export interface CallPerson {
  readonly name: string;
  readonly portraitUri?: string;
  readonly address?: string;
}

/** What the call screen may do. Unless said otherwise, failures are told elsewhere and nothing rejects. */
export interface NativeImCallActions {
  /** Settles when the call is joined, or couldn't be. */
  onAccept(): Promise<void>;
  /** Declines a call that rings here. Settles when sound and pictures have ended, too. */
  onHangup(): Promise<void>;
  onToggleMicrophone(): void;
  onToggleCamera(): void;
  onSwitchCamera(): void;
  onTogglePlaybackMute(): void;
  /** Rejects. */
  onSelectAudioOutput(output: CallAudioOutput): Promise<void>;
  /** Rejects. */
  onRefreshAudioOutputs(): Promise<void>;
  onRequestVideoUpgrade(): void;
  onDecideVideoUpgrade(action: 'accept' | 'reject' | 'cancel'): void;
  /** While a request to add video is open: one's own choice. */
  onToggleVideoUpgradeCamera(): void;
}

export interface NativeImCallOverlayProps extends NativeImCallActions {
  /** Draws nothing while no call is active. */
  readonly call: NativeImCallState;
  readonly currentUserId: string;
  /** Null without a background session, and so without picture-in-picture. */
  readonly backgroundSessionId: string | null;
  readonly other: CallPerson;
}
