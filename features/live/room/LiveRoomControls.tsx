/*
 * Turns the room controller into the props of the tool bar and, for managers, of its panel, and
 * keeps no state itself. What the bar shows is worked out from `live` on each render. A press goes
 * one of three ways: straight to the controller, to `ask` for acts such as ending the stream or
 * closing the room, or to `onOpen`, which tells the parent which sheet to show. Handlers left
 * undefined mark what this room or user isn't offered.
 */
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { LiveConfirmations } from '../broadcast/useNativeImLiveConfirmations';
import { NativeImLiveManagementPanel } from '../controls/NativeImLiveManagementPanel';
import { NativeImLiveRoomControls } from '../controls/NativeImLiveRoomControls';
import { canEditNativeImLiveDetails } from '../sheets/NativeImLiveDetailsSheet';
import type { LiveSheet } from './LiveRoomSheets';
import type { LiveRoomController } from './useLiveRoom';

interface LiveRoomControlsProps {
  live: LiveRoomController;
  ask: LiveConfirmations;
  /**
   * The bar itself looks only for 'tools' here; the other values matter to the sheets.
   */
  sheet: LiveSheet | null;
  isRobotReady: boolean;
  /**
   * Null closes whatever sheet is open.
   */
  onOpen: (sheet: LiveSheet | null) => void;
  onOpenUser: (userId: string) => void;
}

/** The room's tool bar, with what each control does. */
export function LiveRoomControls(props: LiveRoomControlsProps) {
  const { live, ask, sheet, onOpen, onOpenUser } = props;
  const { room, state, own, mic, controls, broadcast, hostActions, community } = live;
  const { pictureInPicture, roomMode } = live;
  const { canHost, canManage } = room;
  // Undefined when the user has made no request. Both 'pending' and 'invited' rule out asking
  // again, but only 'pending' shows as a request under way.
  const ownStatus = mic.ownRequest?.status;
  // Also given to `minimize` as its callback, so the room can drop an open sheet on its way into
  // the small window.
  const closeSheet = () => onOpen(null);
  const startVideo = () => {
    // The screen's state learns of the preview before the camera controls are asked to begin it.
    // The start button and the resuming of a paused video room both come through here.
    live.screen.setBegunPreview(true);
    controls.beginVideoPreview();
  };
  // With `streamPaused` false the press goes to `ask` and nothing is stopped here. When it is
  // true, a `roomMode` of 'video' leads to the preview, and any other mode starts an audio
  // broadcast at once.
  const toggleStream = () => {
    if (!live.streamPaused) ask.endStream();
    // A paused room with pictures goes on through the preview, as it began.
    else if (roomMode === 'video') startVideo();
    else void broadcast.startBroadcast('audio');
  };
  return (
    <NativeImLiveRoomControls
      presentation={live.presentationMode}
      roomMediaMode={roomMode}
      mediaMode={state.mediaMode}
      status={state.status}
      streamPaused={live.streamPaused}
      startingMode={broadcast.starting?.mode}
      roomAction={hostActions.roomAction}
      canHost={canHost}
      canManage={canManage}
      connected={own.isSpeaker}
      mediaConnected={own.connected}
      canRequestMic={
        !canHost && !own.isSpeaker && ownStatus !== 'pending' && ownStatus !== 'invited'
      }
      micRequestPending={ownStatus === 'pending'}
      micBusy={mic.busy}
      microphoneEnabled={state.microphoneEnabled}
      microphoneLocked={mic.microphoneLocked}
      cameraEnabled={state.cameraEnabled}
      mediaBusy={live.mediaBusy}
      localMirror={own.localMirror}
      beautyEnabled={own.beautyEnabled}
      notifyEnabled={community.notifyEnabled}
      notifyBusy={community.subscriptionSaving}
      communityVoice={room.id.startsWith('cl')}
      pendingCount={mic.requests.filter(({ status }) => status === 'pending').length}
      robotAvailable={props.isRobotReady}
      minimizing={pictureInPicture.minimizing}
      collapsed={live.seatsCollapsed}
      hideToolbar={live.controlsCollapsed}
      toolsOpen={sheet === 'tools'}
      onToggleMicrophone={controls.toggleMicrophone}
      onToggleCamera={controls.toggleCamera}
      onSwitchCamera={controls.switchCamera}
      onToggleMirror={controls.toggleMirror}
      onToggleBeauty={live.beautySupported ? controls.toggleBeauty : undefined}
      onStartAudio={() => broadcast.startBroadcast('audio')}
      onStartVideo={startVideo}
      onToggleStream={toggleStream}
      onCloseRoom={canHost && room.canClose !== false ? ask.closeRoom : undefined}
      onRequestMic={mic.request}
      onCancelMic={ask.cancelMicRequest}
      onDisconnect={ask.disconnectSelf}
      onToggleNotify={community.toggleNotify}
      onOpenTools={() => onOpen('tools')}
      onCloseTools={closeSheet}
      onShare={() => onOpen('share')}
      onToggleSeats={() => live.setSeatsCollapsed(!live.seatsCollapsed)}
      onMinimize={
        pictureInPicture.isOffered ? () => pictureInPicture.minimize(closeSheet) : undefined
      }
      onOpenRobot={() => onOpen('robot')}
      onEditDetails={canEditNativeImLiveDetails(room) ? () => onOpen('details') : undefined}
      managementPanel={
        canManage ? (
          <NativeImLiveManagementPanel
            room={room}
            requests={mic.requests}
            hosts={mic.hosts}
            profiles={live.profiles}
            busy={mic.busy}
            onCloseTools={closeSheet}
            onManagePresenters={() => onOpen('presenters')}
            onManageAdmins={hasAdmins(room) ? () => onOpen('admins') : undefined}
            onReview={(request, action) => ask.reviewMic(request.id, action, request.userId)}
            onProfile={(userId) => {
              // The sheet closes first, so that this null can't wipe out anything the parent sets
              // when it opens the user.
              closeSheet();
              onOpenUser(userId);
            }}
            onDisconnect={ask.disconnectHost}
            onMicrophoneChange={mic.setMemberMicrophoneMuted}
            onClear={ask.clearMicRequests}
            onInvite={() => onOpen('invite')}
          />
        ) : undefined
      }
    />
  );
}

/**
 * Both conditions must hold, since the admins sheet works with the source group's id. Otherwise
 * the panel gets no `onManageAdmins`.
 */
function hasAdmins({ type, sourceGroupId }: ImLiveRoomAccess): boolean {
  return type === 'group' && sourceGroupId !== undefined;
}
