/*
 * Draws one participant's camera in a frame whose size the caller decides. A seat leads to a
 * co-host tile, which looks up its subscription in the peers; no seat leads to the host's stage,
 * whose texts come from describeHostVideo. In both, a sample picture from renderSampleVideo can
 * take the place of the real one.
 */
import { View } from 'react-native';
import { NativeImInteractiveVideo } from '@/features/calls/NativeImInteractiveVideo';
import { personName } from '@/im/model/personName';
import { useT } from '@/ui/i18n/t';
import type { LiveSeat } from '../stage/liveSeat';
import { NativeImLiveCohostVideoTile } from '../stage/video/NativeImLiveCohostVideoTile';
import { NativeImLiveMainVideoStage } from '../stage/video/NativeImLiveMainVideoStage';
import { describeHostVideo } from './describeHostVideo';
import type { LiveCameraFrame, LiveRoomPresentation } from './liveRoomPresentation';

interface LiveCameraProps {
  props: LiveRoomPresentation;
  /** Nobody's stands for the host. */
  seat: LiveSeat | undefined;
  frame: LiveCameraFrame;
}

/** One participant's picture, as large as the room wants it. */
export function LiveCamera({ props, seat, frame }: LiveCameraProps) {
  return seat ? (
    <CohostCamera props={props} seat={seat} frame={frame} />
  ) : (
    <HostCamera props={props} frame={frame} />
  );
}

function CohostCamera({ props, seat, frame }: LiveCameraProps & { seat: LiveSeat }) {
  const { userId } = seat;
  const { width, height, objectFit, overlay = false } = frame;
  // The flag may be undefined, and only true counts. In picture-in-picture both zooming and the
  // retry of a failed picture are turned off.
  const isInPip = props.inPictureInPicture === true;
  const isLocal = userId === props.localUserId;
  // Undefined if the list doesn't hold this user. A remote tile then counts as not subscribed,
  // while the user's own tile counts as subscribed without an entry, since its picture comes from
  // this device.
  const peer = props.peers.find((one) => one.userId === userId);
  // The tile is the fallback when renderSampleVideo is missing or returns null or undefined.
  // Zooming also stays off in a compact frame.
  return (
    <View style={{ width, height }}>
      <NativeImInteractiveVideo width={width} height={height} zoomable={!frame.compact && !isInPip}>
        {props.renderSampleVideo?.(userId, objectFit) ?? (
          <NativeImLiveCohostVideoTile
            roomId={props.room.id}
            userId={userId}
            local={isLocal}
            subscribed={isLocal || peer?.videoSubscribed === true}
            failed={peer?.videoSubscriptionFailed}
            overlay={overlay}
            retryEnabled={!isInPip}
            objectFit={objectFit}
          />
        )}
      </NativeImInteractiveVideo>
    </View>
  );
}

function HostCamera({ props, frame }: Omit<LiveCameraProps, 'seat'>) {
  const t = useT();
  const { room, seats } = props;
  const video = describeHostVideo(props);
  // The name, portrait and address come from the seat with the role 'host', but the video goes by
  // room.creatorUserId. With no such seat the profile is undefined, and the stage still gets its
  // host id.
  const profile = seats.find(({ role }) => role === 'host')?.profile;
  // An empty address is passed as undefined, and a hint is translated only if there is one.
  return (
    <View style={{ width: frame.width, height: frame.height }}>
      <NativeImLiveMainVideoStage
        roomId={room.id}
        hostUserId={room.creatorUserId}
        width={frame.width}
        height={frame.height}
        captionInset={frame.captionInset ?? 0}
        compact={frame.compact}
        overlay={frame.overlay === true}
        objectFit={frame.objectFit}
        pip={props.inPictureInPicture === true}
        sampleVideo={props.renderSampleVideo?.(room.creatorUserId, frame.objectFit)}
        videoRef={props.videoRef}
        canHost={room.canHost}
        hostEnabled={video.isShown}
        remoteCameraEnabled={props.mediaState.remoteCameraEnabled}
        videoNeedsState={video.needsState}
        videoStateLoading={video.isLoading}
        videoStateTitle={t(video.title)}
        videoStateHint={video.hint && t(video.hint)}
        hostName={personName(profile)}
        portraitUri={profile?.portraitUri}
        address={profile?.address || undefined}
      />
    </View>
  );
}
