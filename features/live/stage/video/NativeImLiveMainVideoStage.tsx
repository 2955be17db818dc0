/*
 * Shows the host's video with a state panel above it, inside a container that handles zooming.
 * Whether the video is mounted and whether the panel is visible are decided separately, so a
 * message can appear over a running picture. The texts, icon choice and loading flag come from the
 * caller; nothing is stored here.
 */
import RadioTower from 'lucide-react-native/icons/radio-tower';
import VideoOff from 'lucide-react-native/icons/video-off';
import type { ReactNode, RefObject } from 'react';
import { StyleSheet, type View } from 'react-native';
import { NativeImInteractiveVideo } from '@/features/calls/NativeImInteractiveVideo';
import type { LiveVideoFit } from '../../room/liveRoomPresentation';
import { NativeImLiveVideoStageState } from './NativeImLiveVideoStageState';
import { NativeLiveVideoSurface } from './NativeLiveVideoSurface';

interface NativeImLiveMainVideoStageProps {
  roomId: string;
  hostUserId: string;
  width: number;
  height: number;
  captionInset: number;
  /**
   * Takes the place of the real surface; null and undefined both fall back to that surface.
   */
  sampleVideo?: ReactNode;
  pip: boolean;
  compact?: boolean;
  overlay: boolean;
  objectFit?: LiveVideoFit;
  /**
   * False removes the video and shows the panel, whatever videoNeedsState says.
   */
  hostEnabled: boolean;
  /** False when the host's camera is known to be off. */
  remoteCameraEnabled?: boolean;
  /**
   * Attached only while the real surface is mounted, so expect null when the video is hidden or
   * sampleVideo is used.
   */
  videoRef: RefObject<View | null>;
  /**
   * Picks the local camera with no user id; otherwise the surface is given the host's id.
   */
  canHost: boolean;
  /** Says something although there is a picture. */
  videoNeedsState: boolean;
  videoStateLoading: boolean;
  videoStateTitle: string;
  videoStateHint?: string;
  hostName?: string;
  portraitUri?: string;
  address?: string;
}

/** The host's picture: the own camera for the host, what arrives for everybody else. */
export function NativeImLiveMainVideoStage(props: NativeImLiveMainVideoStageProps) {
  const { width, height, compact = false, pip, hostEnabled, canHost, objectFit } = props;
  // An undefined remoteCameraEnabled counts as on, so only a definite false hides the picture from
  // viewers, and the host's own picture ignores it. Hiding the video this way does not bring up
  // the panel by itself; that takes videoNeedsState.
  const showsVideo = hostEnabled && (canHost || props.remoteCameraEnabled !== false);
  // Zooming is off in pip and in compact form. The surface ignores touches so that they reach this
  // container, and the panel comes second so that it lies on top.
  return (
    <NativeImInteractiveVideo width={width} height={height} zoomable={!pip && !compact}>
      {showsVideo
        ? (props.sampleVideo ?? (
            <NativeLiveVideoSurface
              ref={props.videoRef}
              pointerEvents="none"
              style={styles.video}
              roomId={props.roomId}
              userId={canHost ? undefined : props.hostUserId}
              local={canHost}
              overlay={props.overlay}
              objectFit={objectFit}
            />
          ))
        : null}
      <NativeImLiveVideoStageState
        visible={props.videoNeedsState || !hostEnabled}
        width={width}
        height={height}
        captionInset={props.captionInset}
        compact={compact}
        icon={props.videoStateLoading ? RadioTower : VideoOff}
        title={props.videoStateTitle}
        hint={props.videoStateHint}
        loading={props.videoStateLoading}
        name={props.hostName}
        portraitUri={props.portraitUri}
        address={props.address}
      />
    </NativeImInteractiveVideo>
  );
}

const styles = StyleSheet.create({
  video: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
});
