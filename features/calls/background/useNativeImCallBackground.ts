import { useEffect, useEffectEvent } from 'react';
import { getNativeRtcBackgroundSessionId } from '@/im/rtc/background/backgroundHeartbeat';
import { hasRtcBackground } from '@/im/rtc/background/rtcBackground';
import { useNativeRtcBackgroundSession } from '@/im/rtc/background/useNativeRtcBackgroundSession';
import { isNativeImSessionCurrent, type NativeImSessionRefs } from '@/im/session/sessionCapture';
import { notifyRecoverableError } from '@/ui/errors/recoverableActions';
import { t } from '@/ui/i18n/t';
import type { CallEndReason, NativeImActiveCall } from '../call/callState';
import { describeCallHeartbeat } from './describeCallHeartbeat';

interface CallBackgroundOptions {
  readonly active: NativeImActiveCall | null;
  readonly sessionRefs: NativeImSessionRefs;
  /** As the phone's notification names the other one. */
  readonly otherName: string;
  /** Whether the user may call. */
  readonly enabled: boolean;
  readonly cameraEnabled: boolean;
  readonly microphoneEnabled: boolean;
  readonly finishCall: (reason: CallEndReason) => void;
}

interface CallBackground {
  /** Null without a background session. */
  readonly backgroundSessionId: string | null;
  /** The phone itself tells the service that the call lives. */
  readonly nativeHeartbeatEnabled: boolean;
}

/** Keeps a call running behind other apps, where the build can, and ends it when calls are switched off. */
export function useNativeImCallBackground({
  active,
  sessionRefs,
  otherName,
  enabled,
  cameraEnabled,
  microphoneEnabled,
  finishCall,
}: CallBackgroundOptions): CallBackground {
  const isJoining = active !== null && active.stage !== 'incoming';
  const isVideo = active?.mediaType === 'video';
  const sessionId = hasRtcBackground()
    ? getNativeRtcBackgroundSessionId('call', active?.imSession, active?.session.callId)
    : null;

  const nativeHeartbeatEnabled = useNativeRtcBackgroundSession({
    sessionId,
    kind: 'call',
    enabled: enabled && isJoining,
    videoEnabled: isVideo && cameraEnabled && isJoining,
    microphoneEnabled: microphoneEnabled && isJoining,
    pictureInPictureEnabled: isVideo,
    title: otherName || t('social.callCallingAudio'),
    isCurrent: () => isNativeImSessionCurrent(sessionRefs, active?.imSession),
    heartbeat: isJoining ? { kind: 'call', body: describeCallHeartbeat(active) } : null,
    onInvalid: () => finishCall('lease_lost'),
    onDismissed: () => finishCall('pip_dismissed'),
    onFailure: (error) => notifyRecoverableError(error, 'APP-CALL-001'),
  });

  const revoke = useEffectEvent(() => {
    if (active && !enabled) finishCall('permission_revoked');
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the switch itself is what counts
  useEffect(() => revoke(), [enabled]);

  return { backgroundSessionId: sessionId, nativeHeartbeatEnabled };
}
