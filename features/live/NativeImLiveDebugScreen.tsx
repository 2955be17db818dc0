/*
 * Draws the real presentation and controls of a live room from useSampleRoom, so no broadcast is
 * needed. The room's contents, such as mode, seats, guest and comments, come from the sample; the
 * flags kept here say only what is open, folded, hidden or mirrored. The management panel goes
 * into the controls, and the controls into the presentation. A tap then changes the sample, turns
 * a flag, opens the settings panel or does nothing. The directory replaces all of this while it is
 * open.
 */
import { Image } from 'expo-image';
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { NativeImLiveManagementPanel } from './controls/NativeImLiveManagementPanel';
import { NativeImLiveRoomControls } from './controls/NativeImLiveRoomControls';
import { SampleDirectory } from './debug/SampleDirectory';
import { SettingsPanel } from './debug/SettingsPanel';
import { Steppers } from './debug/Steppers';
import type { Viewpoint } from './debug/sampleRoom';
import { useSampleRoom } from './debug/useSampleRoom';
import type { LiveVideoFit } from './room/liveRoomPresentation';
import { NativeImLiveRoomPresentation } from './room/NativeImLiveRoomPresentation';

/**
 * Given to handlers that have nothing to act on here, such as switching the camera or retrying the
 * video.
 */
const nothing = () => {};

/** For developers: every look of a live room, without a broadcast. */
export function NativeImLiveDebugScreen() {
  const sample = useSampleRoom();
  const { mode, isVideo, canHost, status, room } = sample;
  const videoRef = useRef<View>(null);
  const inputRef = useRef<TextInput>(null);
  const [isPanelOpen, setPanelOpen] = useState(false);
  const [isDirectoryOpen, setDirectoryOpen] = useState(false);
  const [areToolsOpen, setToolsOpen] = useState(false);
  // Video uses this flag and audio the next one: onToggleSeats opens the seats in the one case and
  // folds them in the other.
  const [areSeatsOpen, setSeatsOpen] = useState(false);
  const [areSeatsCollapsed, setSeatsCollapsed] = useState(false);
  const [isBarHidden, setBarHidden] = useState(false);
  const [isMirrored, setMirrored] = useState(false);

  const openPanel = () => setPanelOpen(true);
  const closeTools = () => setToolsOpen(false);
  const toggleMirror = () => setMirrored(!isMirrored);
  // The panel is shut here, or it would stand open again on the way back from the directory.
  // Tools, seats and mirror keep their state.
  const openDirectory = () => {
    setBarHidden(false);
    setPanelOpen(false);
    setDirectoryOpen(true);
  };
  // What was open, folded or hidden belonged to the former look, so it is reset. The mirror stays,
  // and closing the settings panel is left to its own onClose.
  const choose = (viewpoint: Viewpoint) => {
    sample.choose(viewpoint);
    setToolsOpen(false);
    setSeatsOpen(false);
    setSeatsCollapsed(false);
    setBarHidden(false);
  };
  // Must stay below the hooks, which React needs in the same order for each drawing. Flags and
  // sample outlive the directory.
  if (isDirectoryOpen) {
    return <SampleDirectory people={sample.people} onLeave={() => setDirectoryOpen(false)} />;
  }

  // sample.review takes only the action: whichever request is tapped, the same call is made, and
  // clearing the list is one more reject.
  const managementPanel = canHost ? (
    <NativeImLiveManagementPanel
      room={room}
      requests={sample.requests}
      hosts={sample.hosts}
      profiles={sample.people}
      busy={false}
      onCloseTools={closeTools}
      onManagePresenters={() => {
        closeTools();
        openPanel();
      }}
      onProfile={openPanel}
      onInvite={openPanel}
      onReview={(_, action) => sample.review(action)}
      onClear={() => sample.review('reject')}
      onMicrophoneChange={(userId, muted) => sample.edit(userId, { mic: muted ? 'muted' : 'open' })}
      onDisconnect={nothing}
    />
  ) : undefined;
  // One mode fills all three media props, so they can't differ here. Whoever is a guest already
  // may not ask for the microphone. onToggleStream knows two ways: 'paused' becomes 'live', and
  // every other status, 'ended' too, becomes 'paused'.
  const controls = (
    <NativeImLiveRoomControls
      presentation={mode}
      roomMediaMode={mode}
      mediaMode={mode}
      toolsOpen={areToolsOpen}
      collapsed={areSeatsCollapsed}
      hideToolbar={isBarHidden}
      status={status.status}
      streamPaused={status.streamPaused}
      roomAction={null}
      connected={sample.guest !== undefined}
      mediaConnected
      canRequestMic={!canHost && !sample.guest}
      pendingCount={canHost ? sample.requests.length : 0}
      canHost={canHost}
      canManage={canHost}
      micBusy={false}
      micRequestPending={false}
      notifyEnabled={false}
      notifyBusy={false}
      robotAvailable={false}
      microphoneEnabled={sample.microphoneEnabled}
      cameraEnabled={sample.cameraEnabled}
      localMirror={isMirrored}
      onOpenTools={() => setToolsOpen(true)}
      onCloseTools={closeTools}
      onToggleSeats={() => (isVideo ? setSeatsOpen(true) : setSeatsCollapsed(!areSeatsCollapsed))}
      onShare={openPanel}
      onRequestMic={openPanel}
      onMinimize={isVideo ? openPanel : undefined}
      onToggleMicrophone={sample.toggleMicrophone}
      onToggleCamera={sample.toggleCamera}
      onToggleMirror={toggleMirror}
      onToggleStream={() => sample.setStatusId(sample.statusId === 'paused' ? 'live' : 'paused')}
      onCloseRoom={() => sample.setStatusId('ended')}
      onStartVideo={sample.startPreview}
      onStartAudio={sample.start}
      onDisconnect={sample.toggleGuest}
      onSwitchCamera={nothing}
      onOpenRobot={nothing}
      onCancelMic={nothing}
      onToggleNotify={nothing}
      managementPanel={managementPanel}
    />
  );
  // A video start takes two steps: the controls' onStartVideo opens the preview, and the
  // presentation's onStartVideo calls sample.start, which audio calls at once. The steppers stand
  // in one place per mode. A cohost's video needs a guest, a camera that is on and the status
  // 'live', all three.
  return (
    <>
      <NativeImLiveRoomPresentation
        room={room}
        videoRef={videoRef}
        commentInputRef={inputRef}
        videoPresentation={isVideo}
        previewFlow={sample.isPreviewing}
        videoPreviewReady={sample.isPreviewing}
        localUserId={sample.own?.profile.userId}
        cohostVideo={
          sample.guest !== undefined && sample.cameraEnabled && sample.statusId === 'live'
        }
        peers={sample.peers}
        renderSampleVideo={(_, objectFit) => <SampleVideo objectFit={objectFit} />}
        mediaState={sample.mediaState}
        status={status.status}
        streamPaused={status.streamPaused}
        microphoneEnabled={sample.microphoneEnabled}
        cameraEnabled={sample.cameraEnabled}
        localMirror={isMirrored}
        mediaBusy={false}
        seatsCollapsed={areSeatsCollapsed}
        roomAction={null}
        starting={null}
        error={null}
        participantCount={44}
        seats={sample.seats}
        seatLimit={room.seatLimit ?? 0}
        profiles={sample.people}
        comments={sample.comments}
        activityNotice={null}
        activityAccessory={isVideo ? <Steppers sample={sample} /> : undefined}
        confirmationDialog={null}
        invitationNotice={null}
        commentText={sample.draft}
        commentSending={false}
        controlsCollapsed={isBarHidden}
        videoSeatsOpen={areSeatsOpen}
        roomControls={
          isVideo ? (
            controls
          ) : (
            <>
              <Steppers sample={sample} />
              {controls}
            </>
          )
        }
        onControlsCollapsedChange={setBarHidden}
        onBack={openDirectory}
        onMore={openPanel}
        onOpenParticipants={openPanel}
        onOpenUser={openPanel}
        onJoinAudience={nothing}
        onRetryVideo={nothing}
        onOpenVideoSeats={() => setSeatsOpen(true)}
        onCloseVideoSeats={() => setSeatsOpen(false)}
        onCancelPreview={sample.cancelPreview}
        onToggleMicrophone={sample.toggleMicrophone}
        onToggleCamera={sample.toggleCamera}
        onSwitchCamera={nothing}
        onToggleMirror={toggleMirror}
        onStartVideo={sample.start}
        onCommentChange={sample.setDraft}
        onSendComment={sample.send}
      />
      <SettingsPanel
        sample={sample}
        isOpen={isPanelOpen}
        onClose={() => setPanelOpen(false)}
        onChoose={choose}
        onOpenDirectory={openDirectory}
      />
    </>
  );
}

/**
 * A still picture where the video would be. It lets touches through to what lies beneath; with no
 * fit given it covers, which crops rather than leaves bars.
 */
function SampleVideo({ objectFit }: { objectFit: LiveVideoFit | undefined }) {
  return (
    <View pointerEvents="none" className="bg-brand-action-surface" style={StyleSheet.absoluteFill}>
      <Image
        source={require('@/assets/images/splash.png')}
        contentFit={objectFit ?? 'cover'}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}
