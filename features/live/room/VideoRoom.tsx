/*
 * Lays out a room with pictures and decides whose picture may be seen. The root and the stage
 * report their measured areas into state, and the video layout is drawn only once the stage has a
 * width. From seats, peers and media state each render works out who has a picture; `viewed` holds
 * what the user picked, `watched` what of it can be shown now. During the host's preview the top,
 * the comments and the bottom panel are left out, and the preflight controls take their place.
 */
import '@/ui/i18n/messages/liveBroadcast';
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveRoom';
import '@/ui/i18n/messages/liveStage';
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { personName } from '@/im/model/personName';
import { useT } from '@/ui/i18n/t';
import { NativeImLiveVideoPreflight } from '../controls/NativeImLiveVideoPreflight';
import { NativeImLiveVideoSeatsSheet } from '../controls/NativeImLiveVideoSeatsSheet';
import { INITIAL_DRAWER_HEIGHT } from '../stage/comments/drawerSize';
import { NativeImLiveCommentsDrawer } from '../stage/comments/NativeImLiveCommentsDrawer';
import { NativeImLiveRoomActivityNotice } from '../stage/NativeImLiveRoomActivityNotice';
import { liveSeatHasVideo } from '../stage/seatState';
import { styles } from '../stage/stageStyles';
import { NativeImLiveVideoLayout } from '../stage/video/NativeImLiveVideoLayout';
import {
  type LiveViewerMode,
  NativeImLiveVideoViewer,
} from '../stage/viewer/NativeImLiveVideoViewer';
import { viewerSize } from '../stage/viewer/viewerSize';
import { describeHostVideo } from './describeHostVideo';
import { LiveBottomPanel } from './LiveBottomPanel';
import { LiveCamera } from './LiveCamera';
import type { LiveRoomPresentation, RenderLiveCamera } from './liveRoomPresentation';
import { VideoRoomTop } from './VideoRoomTop';

interface VideoRoomProps {
  /**
   * The whole presentation travels under one name, so that the top, the bottom panel and the
   * cameras receive the same object.
   */
  props: LiveRoomPresentation;
  topInset: number;
  /**
   * Given only to a viewer who is out of a room on air; otherwise undefined, and no button to join
   * again appears.
   */
  onJoin: (() => unknown) | undefined;
}

/**
 * Stands until the first layout is reported. Its width of 0 keeps the stage from drawing tiles
 * without a size.
 */
const NO_AREA = { x: 0, y: 0, width: 0, height: 0 };

/** A room with pictures: the stage fills it, everything else lies around and over it. */
export function VideoRoom({ props, topInset, onJoin }: VideoRoomProps) {
  const { room, status, streamPaused, seats, profiles, previewFlow, localUserId } = props;
  const t = useT();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // The root's whole area; `stage` is what remains between the top and the bottom panel. React
  // Native reports a layout relative to the parent, and the stage is a direct child of the root,
  // so its x and y are positions within this canvas.
  const [canvas, setCanvas] = useState(NO_AREA);
  const [stage, setStage] = useState(NO_AREA);
  // Kept by user id and not by seat, because seats are given anew and must be looked up again on
  // each render.
  const [viewed, setViewed] = useState<{ userId: string; mode: LiveViewerMode } | null>(null);
  const [isDrawerOpen, setDrawerOpen] = useState(true);

  // May be undefined. Then every seat counts as a guest, while the stage still gets the host's id
  // from the room's creator.
  const hostSeat = seats.find(({ role }) => role === 'host');
  const guests = seats.filter((seat) => seat !== hostSeat);
  const host = describeHostVideo(props);
  // A paused stream counts as not live throughout this view: the layout goes to `single` and no
  // viewer window is shown.
  const isLive = status === 'live' && !streamPaused;
  // For the host this is the camera switch; for anyone else it is true only while they speak on
  // camera.
  const isOwnVideo = room.canHost ? props.cameraEnabled : props.cohostVideo;
  // The creator is judged by `describeHostVideo`, whose `isShown` is already true while the
  // picture still loads. So a window on the host stays open through loading.
  const hasVideo = (userId: string) =>
    userId === room.creatorUserId
      ? host.isShown
      : liveSeatHasVideo(userId, props.peers, localUserId, isOwnVideo);
  // Derived, so the window vanishes in the very render in which its picture does. A pause leaves
  // `viewed` as it is, and the window can return when the stream goes on. A picture lost while
  // live clears `viewed` during render, which can't loop: once it is null the condition no longer
  // holds.
  const watched = isLive && viewed && hasVideo(viewed.userId) ? viewed : null;
  // Whoever switches their camera off, or goes, leaves the window for good: it would come back unasked.
  if (isLive && viewed && !watched) setViewed(null);
  // What the stage says in place of pictures must not lie beneath the comments.
  const isCovered =
    isDrawerOpen && !isLive && !previewFlow && stage.height > 2 * INITIAL_DRAWER_HEIGHT;
  // Where the stage has no room for a floating window, a picked picture opens in fullscreen. If
  // the stage shrinks under a floating one, `viewedUserId` becomes undefined, and the layout no
  // longer treats that tile as being viewed.
  const canFloat = viewerSize(stage, 0).isShown;
  const watchedSeat = seats.find(({ userId }) => userId === watched?.userId);
  // When this comes out empty, the window is titled with the host's role instead.
  const watchedName = personName(watchedSeat?.profile);

  // Serves the tiles and the viewer window alike. The window passes undefined in place of the
  // host's seat, which is how a camera is told to draw the host.
  const renderCamera: RenderLiveCamera = (seat, frame) => (
    <LiveCamera props={props} seat={seat} frame={frame} />
  );
  // Later siblings lie on top, so the viewer window must follow the stage and panels, and the
  // preflight comes last. While a window is open, the header's back closes it and doesn't leave
  // the room. When `isCovered` holds, the layout gives up the drawer's height: were that 200, a
  // stage of 500 would leave 300, while one of 400 keeps it all, as it isn't more than twice 200.
  return (
    <View style={styles.root} onLayout={({ nativeEvent }) => setCanvas(nativeEvent.layout)}>
      {/* The preview is the host's alone: nothing of the room lies around it. */}
      {previewFlow ? null : (
        <VideoRoomTop
          props={props}
          topInset={topInset}
          onJoin={onJoin}
          onBack={watched ? () => setViewed(null) : props.onBack}
        />
      )}
      <View style={styles.videoSpacer} onLayout={({ nativeEvent }) => setStage(nativeEvent.layout)}>
        {stage.width > 0 ? (
          <NativeImLiveVideoLayout
            guests={guests}
            peers={props.peers}
            localUserId={localUserId}
            localVideo={isOwnVideo}
            onOpenUser={props.onOpenUser}
            single={!isLive}
            pip={props.inPictureInPicture === true}
            width={stage.width}
            height={stage.height - (isCovered ? INITIAL_DRAWER_HEIGHT : 0)}
            portrait={window.height > window.width}
            hostName={personName(hostSeat?.profile)}
            hostUserId={room.creatorUserId}
            hostSeat={hostSeat}
            hostVideo={host.isShown}
            hostAudioHint={host.isShown ? undefined : t(host.title)}
            live={isLive}
            viewedUserId={canFloat || watched?.mode === 'fullscreen' ? watched?.userId : undefined}
            onViewVideo={(userId) =>
              setViewed({ userId, mode: canFloat ? 'floating' : 'fullscreen' })
            }
            renderCamera={renderCamera}
          />
        ) : null}
        {previewFlow ? null : (
          <>
            <View
              style={[styles.videoActivity, isDrawerOpen && { bottom: INITIAL_DRAWER_HEIGHT + 6 }]}
              pointerEvents="none"
            >
              <NativeImLiveRoomActivityNotice
                notice={props.activityNotice}
                profiles={profiles}
                presentation="video"
              />
            </View>
            <NativeImLiveCommentsDrawer
              open={isDrawerOpen}
              availableWidth={stage.width}
              availableHeight={stage.height}
              comments={props.comments}
              profiles={profiles}
              status={status}
              streamPaused={streamPaused}
              onOpen={() => setDrawerOpen(true)}
              onClose={() => setDrawerOpen(false)}
            />
          </>
        )}
      </View>
      {previewFlow ? null : (
        <>
          <View style={styles.videoInvitation}>{props.invitationNotice}</View>
          <LiveBottomPanel props={props} presentation="video" />
        </>
      )}
      {watched ? (
        <NativeImLiveVideoViewer
          key={watched.userId}
          mode={watched.mode}
          name={watchedName || t('social.liveHostRole')}
          bounds={stage}
          canvas={canvas}
          insets={insets}
          onChangeMode={(mode) => setViewed({ ...watched, mode })}
          onClose={() => setViewed(null)}
          renderVideo={(frame) =>
            renderCamera(watchedSeat?.role === 'host' ? undefined : watchedSeat, {
              ...frame,
              objectFit: 'contain',
              overlay: true,
            })
          }
        />
      ) : null}
      <NativeImLiveVideoSeatsSheet
        open={props.videoSeatsOpen}
        seats={seats}
        seatLimit={props.seatLimit}
        localUserId={localUserId}
        status={status}
        streamPaused={streamPaused}
        onClose={props.onCloseVideoSeats}
        onRemoveSeat={props.onRemoveSeat}
        onOpenUser={props.onOpenUser}
      />
      {previewFlow ? (
        <NativeImLiveVideoPreflight
          topInset={topInset}
          bottomInset={0}
          ready={props.videoPreviewReady}
          startingPhase={props.starting?.phase}
          microphoneEnabled={props.microphoneEnabled}
          cameraEnabled={props.cameraEnabled}
          localMirror={props.localMirror}
          beautyEnabled={props.beautyEnabled}
          mediaBusy={props.mediaBusy}
          error={props.error}
          onCancel={props.onCancelPreview}
          onToggleMicrophone={props.onToggleMicrophone}
          onToggleCamera={props.onToggleCamera}
          onSwitchCamera={props.onSwitchCamera}
          onToggleMirror={props.onToggleMirror}
          onToggleBeauty={props.onToggleBeauty}
          onStart={props.onStartVideo}
        />
      ) : null}
    </View>
  );
}
