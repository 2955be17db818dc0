/*
 * Joins the room's state and actions to what is on screen. useLiveRoom supplies the controller;
 * the confirmations wrap its riskier actions, such as ending the stream or removing a host, and
 * the presentation gets values and handlers from both. One sheet value, kept here, decides which
 * sheet is open over the room. Leaving goes through goBackFromRoom, for the back key as for the
 * button on screen.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { ElsewhereNotice } from '../../messaging-kit/ElsewhereNotice';
import { useNativeImLiveConfirmations } from '../broadcast/useNativeImLiveConfirmations';
import { NativeImLiveInvitationNotice } from '../sheets/NativeImLiveInvitationNotice';
import { goBackFromRoom } from './goBackFromRoom';
import { LiveRoomControls } from './LiveRoomControls';
import { LiveRoomSheets, type LiveSheet } from './LiveRoomSheets';
import { NativeImLiveRoomPresentation } from './NativeImLiveRoomPresentation';
import { RoomBackKey } from './RoomBackKey';
import { type LiveRoomController, useLiveRoom } from './useLiveRoom';
import { useRobotConfig } from './useRobotConfig';
import { useRoomAnnouncements } from './useRoomAnnouncements';

interface LiveRoomProps {
  room: ImLiveRoomAccess;
  refresh: () => Promise<void>;
}

/** A room that the user may see, with everything over it. */
export function LiveRoom({ room, refresh }: LiveRoomProps) {
  // A single value and not a flag for each sheet, so opening one replaces another; null means that
  // none is open.
  const [sheet, setSheet] = useState<LiveSheet | null>(null);
  // The last argument tells the controller whether a sheet covers the room. The sheet state
  // therefore has to be declared before this call.
  const live = useLiveRoom(room, refresh, goBackOrHome, sheet !== null);
  // The second argument is true only while the tools sheet is open for somebody who can host, so a
  // viewer's sheet doesn't turn it on.
  const [robot, setRobot] = useRobotConfig(room.id, sheet === 'tools' && room.canHost);
  const { mic, own, hostActions, controls, broadcast, composer, state, presence } = live;
  const { canHost } = room;
  // For exitMode, broadcasting is checked before speaking: somebody who does both gets 'host', a
  // speaker who doesn't broadcast gets 'cohost', and everybody else 'direct'. The handlers passed
  // here are the actions themselves; the room's buttons call the functions on ask instead.
  const ask = useNativeImLiveConfirmations({
    profiles: live.profiles,
    exitMode: own.broadcasting ? 'host' : own.isSpeaker ? 'cohost' : 'direct',
    onClearMicRequests: mic.clearQueue,
    onEndStream: hostActions.endStream,
    onCloseRoom: hostActions.closeRoom,
    onDisconnectHost: mic.disconnectHost,
    onDisconnectSelf: mic.disconnect,
    onReviewMic: mic.review,
    onExit: goBackOrHome,
  });
  // goBackFromRoom gets both the controller and the exit question, so that it can choose between
  // them by the room's state.
  const back = () => goBackFromRoom(live, ask.exitRoom);
  useRoomAnnouncements(live);
  const closeSheet = () => setSheet(null);
  // The sheets come after the presentation as its siblings, so the room stays mounted while one is
  // open. Some props depend on rights: localUserId is set only for somebody who can host or
  // speaks, onRemoveSeat only with canManage, and onToggleBeauty only where beauty is supported.
  // The media state is the co-host's if there is one, and otherwise hostMedia.
  return (
    <>
      <RoomBackKey onBack={back} />
      <NativeImLiveRoomPresentation
        room={room}
        videoRef={live.videoView.videoRef}
        videoPresentation={live.presentationMode === 'video'}
        previewFlow={live.previewFlow}
        videoPreviewReady={broadcast.videoPreviewReady}
        localUserId={canHost || own.isSpeaker ? live.userId : undefined}
        inPictureInPicture={live.pictureInPicture.inPictureInPicture}
        cohostVideo={own.isSpeaker && live.cohost.cameraEnabled && state.status === 'live'}
        peers={live.cohost.peers}
        mediaState={live.cohost.mediaState ?? live.hostMedia}
        status={state.status}
        streamPaused={live.streamPaused}
        microphoneEnabled={state.microphoneEnabled}
        cameraEnabled={state.cameraEnabled}
        localMirror={own.localMirror}
        mediaBusy={live.mediaBusy}
        beautyEnabled={own.beautyEnabled}
        seatsCollapsed={live.seatsCollapsed}
        roomAction={hostActions.roomAction}
        starting={broadcast.starting}
        error={state.error}
        participantCount={presence.participantCount}
        seats={presence.seats}
        seatLimit={presence.seatLimit}
        profiles={live.profiles}
        comments={live.community.comments}
        activityNotice={live.activityNotice}
        confirmationDialog={ask.confirmationDialog}
        invitationNotice={
          <>
            <CommentsElsewhere roomId={room.id} community={live.community} />
            <Invitation mic={mic} />
          </>
        }
        commentText={composer.value}
        commentInputRef={composer.inputRef}
        commentSending={composer.sending}
        controlsCollapsed={live.controlsCollapsed}
        videoSeatsOpen={sheet === 'seats'}
        roomControls={
          <LiveRoomControls
            live={live}
            ask={ask}
            sheet={sheet}
            isRobotReady={robot.configured}
            onOpen={setSheet}
            onOpenUser={openUser}
          />
        }
        onControlsCollapsedChange={live.setControlsCollapsed}
        onBack={back}
        onMore={() => setSheet('tools')}
        onOpenParticipants={() => setSheet('participants')}
        onOpenUser={openUser}
        onJoinAudience={live.audience.joinAudience}
        onRetryVideo={live.videoView.retryVideo}
        onRemoveSeat={room.canManage ? ask.disconnectHost : undefined}
        onOpenVideoSeats={() => setSheet('seats')}
        onCloseVideoSeats={closeSheet}
        onCancelPreview={controls.exitVideoPreview}
        onToggleMicrophone={controls.toggleMicrophone}
        onToggleCamera={controls.toggleCamera}
        onSwitchCamera={controls.switchCamera}
        onToggleMirror={controls.toggleMirror}
        onToggleBeauty={live.beautySupported ? controls.toggleBeauty : undefined}
        onStartVideo={() => broadcast.startBroadcast('video')}
        onCommentChange={composer.onChangeText}
        onSendComment={composer.send}
      />
      <LiveRoomSheets
        live={live}
        ask={ask}
        sheet={sheet}
        onClose={closeSheet}
        onOpenUser={openUser}
        onExit={goBackOrHome}
        onSaved={() => void refresh()}
        robot={robot}
        onRobotChange={setRobot}
      />
    </>
  );
}

interface CommentsElsewhereProps {
  roomId: string;
  community: LiveRoomController['community'];
}

/** Sound and pictures go on, but comments only come to the phone that has the messages. */
function CommentsElsewhere({ roomId, community }: CommentsElsewhereProps) {
  // The other phone may have left the room for both.
  const joinComments = () => {
    // A failed join is logged with the room's id and goes no further, so the notice's retry
    // handler needs no error handling of its own.
    community
      .joinComments()
      .catch((error) => captureError(error, { operation: 'native_im_live_comment_join', roomId }));
  };
  return <ElsewhereNotice onRetry={joinComments} />;
}

/** A host asks the user to the microphone. */
function Invitation({ mic }: { mic: LiveRoomController['mic'] }) {
  // Only the status 'invited' shows the notice. With no request, or one in another state, nothing
  // is drawn. Both answers go through respondInvitation, and mic.busy is passed on to the notice.
  return mic.ownRequest?.status === 'invited' ? (
    <NativeImLiveInvitationNotice
      busy={mic.busy}
      onAccept={() => void mic.respondInvitation('accept')}
      onDecline={() => void mic.respondInvitation('reject')}
    />
  ) : null;
}

/** Over the room, which goes on. */
function openUser(userId: string): void {
  // push puts the profile on top of the room's screen instead of replacing it, so going back
  // returns to the room. Route parameters are strings, hence '1' and not true.
  router.push({ pathname: '/im/social/user/[userId]', params: { userId, fromLive: '1' } });
}
