/*
 * Describes the running live room to the native background session and reacts to what that session
 * reports. The props are boiled down to what is being sent, the session hook takes these along
 * with the heartbeat, and its callbacks end the room on this phone. The same session id links the
 * background session with picture in picture, so both depend on the build having background
 * support. The hook returns whether the native heartbeat is enabled, whether picture in picture
 * shows, and a function to enter it.
 */
import { captureError } from '@/api/log/captureError';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { getNativeRtcBackgroundSessionId } from '@/im/rtc/background/backgroundHeartbeat';
import { enterRtcPictureInPicture, hasRtcBackground } from '@/im/rtc/background/rtcBackground';
import { useNativeRtcBackgroundSession } from '@/im/rtc/background/useNativeRtcBackgroundSession';
import { useNativeRtcPictureInPicture } from '@/im/rtc/background/useNativeRtcPictureInPicture';
import type { NativeImSessionCapture } from '@/im/session/sessionCapture';
import '@/ui/i18n/messages/liveBroadcast';
import '@/ui/i18n/messages/liveDirectory';
import { t } from '@/ui/i18n/t';
import type { BroadcastScreen } from '../broadcast/broadcastPorts';
import { liveFailureText } from '../broadcast/liveFailure';
import { leaveNativeLiveRoom } from '../media/liveSession';
import type { LiveRoomStatus } from '../stage/liveSeat';

interface LiveBackgroundInput extends BroadcastScreen {
  readonly roomId: string;
  readonly room: ImLiveRoomAccess | undefined;
  readonly status: LiveRoomStatus;
  /** This host keeps the room's lease; whoever doesn't only looks whether the room is still there. */
  readonly hostHeartbeatEnabled: boolean;
  readonly streamPaused: boolean;
  readonly mediaMode: ImLiveBroadcastMode;
  readonly cameraEnabled: boolean;
  readonly microphoneEnabled: boolean;
  readonly cohostConnected: boolean;
  readonly cohostCameraEnabled: boolean;
  readonly session: NativeImSessionCapture | null;
  readonly isCurrent: () => boolean;
  readonly onClosed: () => void;
}

/** Keeps a room running behind other apps, where the build can. */
export function useNativeLiveBackgroundSession(input: LiveBackgroundInput) {
  const { roomId, room, status, streamPaused, cohostConnected, isCurrent } = input;
  // A null id stands for no background support in this build; enterPictureInPicture then throws
  // instead of calling the platform.
  const sessionId = hasRtcBackground()
    ? getNativeRtcBackgroundSessionId('live', input.session, roomId)
    : null;
  const inPictureInPicture = useNativeRtcPictureInPicture(sessionId);
  const isHost = room?.canHost === true;
  // A host sends video if the stream isn't paused, the mode is video and the camera is on: a
  // paused host with the camera on counts as false. For others the cohost connection and the
  // cohost camera decide.
  const sendsVideo = isHost
    ? !streamPaused && input.mediaMode === 'video' && input.cameraEnabled
    : cohostConnected && input.cohostCameraEnabled;
  // The room's own mode goes first; the screen's mode fills in until the room is loaded.
  const mode = room?.broadcastMode ?? input.mediaMode;

  const endRoom = () => {
    const report = (operation: string) => (error: unknown) =>
      captureError(error, { operation: `native_im_live_background_${operation}`, roomId });
    // Leaving isn't awaited, so the screen shows the end at once even if the network is slow. Each
    // call reports its own failure, and one failing doesn't keep the other from running.
    leaveNativeLiveRoom(roomId).catch(report('leave'));
    input.setStatus('ended');
    input.refresh().catch(report('refresh'));
  };
  const nativeHeartbeatEnabled = useNativeRtcBackgroundSession({
    sessionId,
    kind: 'live',
    enabled: status === 'live',
    videoEnabled: sendsVideo,
    microphoneEnabled: (isHost ? !streamPaused : cohostConnected) && input.microphoneEnabled,
    pictureInPictureEnabled: mode === 'video',
    title: room?.name || t('social.liveTitle'),
    isCurrent,
    heartbeat: {
      kind: 'live',
      body: { roomId },
      purpose: input.hostHeartbeatEnabled ? undefined : 'access',
    },
    onInvalid: endRoom,
    // Unlike an invalid session, a dismissed one also closes the screen through onClosed.
    onDismissed: () => {
      endRoom();
      input.onClosed();
    },
    onFailure: (error) => input.setError(liveFailureText(error, 'social.liveVideoUnavailableHint')),
  });
  return {
    nativeHeartbeatEnabled,
    inPictureInPicture,
    enterPictureInPicture: async () => {
      // All of this is checked at the moment of the call, since the room may have ended after the
      // button was drawn. The function is async, so callers get the error as a rejected promise.
      if (!sessionId || !nativeHeartbeatEnabled || !isCurrent() || status !== 'live') {
        throw new Error('social.livePipNotReady');
      }
      await enterRtcPictureInPicture(sessionId);
    },
  };
}
