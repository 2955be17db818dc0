import type { NativeImCallState } from '../call/callState';

export interface CallScreenState {
  /** Pictures fill the screen; else it shows who the other one is. */
  readonly showsVideo: boolean;
  readonly isIncoming: boolean;
  readonly isVideoCall: boolean;
  /** An accidental hang-up would cost a conversation. */
  readonly asksBeforeHangup: boolean;
  /** The switches wait; hanging up never does. */
  readonly isDisabled: boolean;
  /** Somebody wishes to add video: the user, the other one, or nobody. */
  readonly upgrade: 'own' | 'other' | null;
  readonly mayAskForVideo: boolean;
}

/** What the call screen shows of a call. Null without one. */
export function resolveCallScreen(
  call: NativeImCallState,
  currentUserId: string,
  isAnswering: boolean,
): CallScreenState | null {
  const { active, room } = call;
  if (!active) return null;
  const { stage, mediaType, reservation } = active;
  const isVideoCall = mediaType === 'video';
  const isConnected = stage === 'connected';
  const askedBy = isVideoCall ? null : reservation.videoUpgradeRequestedBy;
  return {
    showsVideo: isVideoCall && isConnected && (call.remoteVideoAvailable || call.cameraEnabled),
    isIncoming: stage === 'incoming',
    isVideoCall,
    asksBeforeHangup: isConnected,
    isDisabled: isAnswering || (stage === 'connecting' && !room),
    upgrade: askedBy ? (askedBy === currentUserId ? 'own' : 'other') : null,
    mayAskForVideo: !isVideoCall && isConnected && room !== null && !askedBy,
  };
}
