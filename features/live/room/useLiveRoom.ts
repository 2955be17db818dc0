/*
 * Builds the one controller that a live room's views work with, by calling the hooks for audience,
 * broadcast, media and community and passing results between them. RoomScreen holds the shared
 * screen state, which the hooks change through its setters, while useOwnMedia tells what the
 * device really does. The order of calls follows the data: audience feeds the microphone, which
 * feeds the media controls, and the picture-in-picture result decides about the host's heartbeat.
 * Presence comes before the notice about arrivals, and both before the profiles.
 */
import { useState, useSyncExternalStore } from 'react';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import '@/ui/i18n/messages/liveBroadcast';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useNativeLiveAudience } from '../audience/useNativeLiveAudience';
import { useNativeLiveCommentComposer } from '../audience/useNativeLiveCommentComposer';
import { useNativeLiveCommunity } from '../audience/useNativeLiveCommunity';
import { useNativeLiveKeepAwake } from '../audience/useNativeLiveKeepAwake';
import { useNativeLiveMic } from '../audience/useNativeLiveMic';
import { useNativeLiveRoomActivity } from '../audience/useNativeLiveRoomActivity';
import { useNativeLiveRoomPresence } from '../audience/useNativeLiveRoomPresence';
import { useNativeLiveBroadcast } from '../broadcast/useNativeLiveBroadcast';
import { useNativeLiveCohostMedia } from '../broadcast/useNativeLiveCohostMedia';
import { useNativeLiveHostActions } from '../broadcast/useNativeLiveHostActions';
import { useNativeLiveHostHeartbeat } from '../broadcast/useNativeLiveHostHeartbeat';
import { useNativeLiveMediaControls } from '../broadcast/useNativeLiveMediaControls';
import {
  useNativeLiveMediaState,
  useNativeLiveVideoView,
} from '../broadcast/useNativeLiveVideoView';
import {
  nativeLivePresentationMode,
  normalizeNativeLiveBroadcastMode,
} from '../media/liveMediaState';
import { useLiveProfiles } from '../stage/useLiveProfiles';
import { RoomScreen } from './RoomScreen';
import { useLivePictureInPicture } from './useLivePictureInPicture';
import { useOnAirCamera } from './useOnAirCamera';
import { useOwnMedia } from './useOwnMedia';
import { useTrueSwitches } from './useTrueSwitches';

/**
 * Derived from the hook, so a value added to its result is at once known to the hooks that take
 * this controller.
 */
export type LiveRoomController = ReturnType<typeof useLiveRoom>;

/** Everything that happens in a room, where all its parts meet. */
export function useLiveRoom(
  room: ImLiveRoomAccess,
  refresh: () => Promise<void>,
  onClosed: () => void,
  /** A sheet lies over the room's own line for errors. */
  isCovered: boolean,
) {
  const { id: roomId, canHost, canManage, creatorUserId } = room;
  const t = useT();
  const payload = useNativeImSelector((state) => state.payload);
  const userId = payload?.userId ?? '';
  // The role is part of the name: room 7 goes from live-screen:7:viewer to live-screen:7:host when
  // the user may host. Work begun under the former role then no longer counts as current.
  const isCurrent = useNativeImOperationScope(
    `live-screen:${roomId}:${canHost ? 'host' : 'viewer'}`,
  );
  // Bound to the scope above, so a change of room or role begins with a new screen state rather
  // than carrying over status, switches or errors.
  const screen = useScopedObject(isCurrent, () => new RoomScreen(room));
  const state = useSyncExternalStore(screen.subscribe, screen.getState);
  const { status, microphoneEnabled, cameraEnabled, mediaMode } = state;
  const { setStatus, setError, setPaused, setMediaMode } = screen;
  const roomMode = normalizeNativeLiveBroadcastMode(room.broadcastMode);
  const own = useOwnMedia(roomId);
  // Supplies the last camera and mirror choice while a broadcast recovers, when the live snapshot
  // may have lost both.
  const onAirCamera = useOnAirCamera(own);
  // The right to host isn't enough; media must be published. During a reconnect this is false,
  // though own.broadcasting may still be true.
  const isHosting = canHost && own.publishing;
  // A muted host's room counts as paused, too.
  const isPausedElsewhere = room.broadcastStatus === 'paused' && !(canHost && own.broadcasting);
  // Either source suffices. With a paused status from the service, a viewer gets true, but a host
  // whose broadcast goes on gets false unless they paused it on this screen.
  const streamPaused = state.isPaused || isPausedElsewhere;
  const base = { roomId, refresh, setStatus, setError };
  // Passing null only clears the room's line; a toast needs both a text and a covering sheet. The
  // microphone hook reports through this, as its actions can be used from such a sheet.
  const tellError = (error: string | null) => {
    setError(error);
    if (error && isCovered) showToast({ message: error, action: 'error' });
  };

  const community = useNativeLiveCommunity(room, setError);
  const { joinComments } = community;
  const broadcast = useNativeLiveBroadcast({
    ...base,
    canHost,
    broadcastActive: canHost && status === 'live' && !streamPaused,
    activeMode: roomMode,
    microphoneEnabled,
    cameraEnabled,
    ...onAirCamera,
    payload,
    joinComments,
    // A start undoes an earlier end of the stream and closes the preview. Without the second step
    // previewFlow could stay true while videoPreviewReady is still set.
    onStarted: () => {
      setPaused(false);
      screen.setBegunPreview(false);
    },
  });
  const audience = useNativeLiveAudience({ ...base, room, payload, joinComments });
  const cohost = useNativeLiveCohostMedia(roomId, creatorUserId, roomMode);
  // Must follow the audience hook, whose resumeAudienceAfterCohost returns a speaker to listening.
  // Joining counts only when the status is live and the connection stands.
  const mic = useNativeLiveMic({
    roomId,
    enabled: true,
    canManage,
    audienceJoined: status === 'live' && own.connected,
    creatorUserId,
    broadcastMode: roomMode,
    microphoneEnabled,
    resumeAudienceAfterCohost: audience.resumeAudienceAfterCohost,
    onError: tellError,
  });
  // Receives the microphone's lock and connection from the hook above, and the preview's start and
  // cancel from the broadcast, so the same buttons serve host and speaker.
  const { controls, mediaBusy, beautySupported } = useNativeLiveMediaControls({
    roomId,
    isCurrent,
    setError,
    microphoneLocked: mic.microphoneLocked,
    microphoneEnabled,
    setMicrophoneEnabled: screen.setMicrophoneEnabled,
    cameraEnabled,
    setCameraEnabled: screen.setCameraEnabled,
    cohost: mic.connected,
    hostPublishing: isHosting,
    roomBroadcastMode: roomMode,
    setMediaMode,
    prepareVideoPreview: broadcast.prepareVideoPreview,
    cancelVideoPreview: broadcast.cancelVideoPreview,
  });
  const videoView = useNativeLiveVideoView({
    roomId,
    isCurrent,
    setError,
    joinAudience: audience.joinAudience,
  });
  const hostActions = useNativeLiveHostActions({
    ...base,
    room,
    setStreamPaused: setPaused,
    onClosed,
  });
  // Gets the state of host and speaker together, since the room may go on in the small window in
  // either role.
  const pictureInPicture = useLivePictureInPicture({
    ...base,
    room,
    status,
    hostHeartbeatEnabled: canHost && status === 'live',
    streamPaused,
    mediaMode,
    cameraEnabled,
    microphoneEnabled,
    cohostConnected: mic.connected,
    cohostCameraEnabled: cohost.cameraEnabled,
    isCurrent,
    onClosed,
  });
  // Needs the flag from picture-in-picture, which tells whether the native side has a heartbeat
  // enabled, so this call can't move above that one.
  useNativeLiveHostHeartbeat(
    roomId,
    canHost && status === 'live',
    () => {
      // Falling back to waiting also switches off what depends on a live status here: the
      // heartbeat, keeping the screen awake and sending comments.
      setStatus('waiting');
      setError(t('social.liveMediaDisconnected'));
    },
    pictureInPicture.nativeHeartbeatEnabled,
  );
  useNativeLiveKeepAwake(roomId, status === 'live' && !streamPaused);

  // While a media change is under way the preview doesn't count as ready, so a passing state of
  // the camera can't move the switch.
  useTrueSwitches(screen, own, broadcast.videoPreviewReady && !mediaBusy);

  const presence = useNativeLiveRoomPresence({ room, currentUserId: userId, status });
  const { presenceReady, activeUserIds, seats } = presence;
  const activityNotice = useNativeLiveRoomActivity({
    roomId,
    status,
    currentUserId: userId,
    presenceReady,
    activeUserIds,
  });
  // Comments stop as soon as the room is being closed, although the status may still be live at
  // that moment.
  const composer = useNativeLiveCommentComposer({
    roomId,
    userId,
    isCurrent,
    canSend: status === 'live' && hostActions.roomAction !== 'closing',
    onError: setError,
  });
  const hostMedia = useNativeLiveMediaState(roomMode);
  // Gathers the ids from seats, comments, requests and the notice. Somebody who sits and also
  // comments appears more than once in this list.
  const profiles = useLiveProfiles([
    ...seats.map((seat) => seat.userId),
    ...community.comments.map(({ senderUserId }) => senderUserId),
    ...mic.requests.map((request) => request.userId),
    ...(activityNotice?.userIds ?? []),
  ]);
  const [seatsCollapsed, setSeatsCollapsed] = useState(false);
  const [controlsCollapsed, setControlsCollapsed] = useState(false);

  // All three conditions must hold. A host with hasBegunPreview set but neither a start in
  // progress nor a ready preview gets false, and so does every viewer.
  const previewFlow =
    canHost &&
    state.hasBegunPreview &&
    (broadcast.starting !== null || broadcast.videoPreviewReady);
  const presentationMode = nativeLivePresentationMode({
    previewFlow,
    canHost,
    activeMode: roomMode,
    roomMode,
  });
  // Added to own below together with isHosting, so the exit and the announcements can tell a
  // speaker from a listener.
  const isSpeaker = mic.connected;
  return {
    room,
    userId,
    screen,
    tellError,
    state,
    own: { ...own, isHosting, isSpeaker },
    roomMode,
    streamPaused,
    previewFlow,
    presentationMode,
    community,
    broadcast,
    audience,
    cohost,
    mic,
    controls,
    mediaBusy,
    beautySupported,
    videoView,
    hostActions,
    pictureInPicture,
    presence,
    activityNotice,
    composer,
    hostMedia,
    profiles,
    seatsCollapsed,
    setSeatsCollapsed,
    controlsCollapsed,
    setControlsCollapsed,
  };
}
