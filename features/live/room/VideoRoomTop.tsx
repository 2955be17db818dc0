/*
 * Draws the band above the stage from the presentation, without state of its own: header, status
 * row, progress of a start, and alert. Only the back and join actions come separately, because
 * VideoRoom and its parent decide them by what is on screen.
 */
import { View } from 'react-native';
import { NativeImLiveRoomHeader } from '../controls/NativeImLiveRoomHeader';
import { NativeImLiveRoomStatus } from '../controls/NativeImLiveRoomStatus';
import { LiveStartProgress } from '../stage/seats/NativeImLiveRoomStage';
import { NativeImLiveVideoCohostStrip } from '../stage/seats/NativeImLiveVideoCohostStrip';
import { describeHostVideo } from './describeHostVideo';
import type { LiveRoomPresentation } from './liveRoomPresentation';
import { RoomAlert } from './RoomAlert';

interface VideoRoomTopProps {
  props: LiveRoomPresentation;
  topInset: number;
  /**
   * Goes before the retry: RoomAlert has one button and prefers `onJoin` when both are given.
   */
  onJoin: (() => unknown) | undefined;
  /**
   * Placed after the spread of `props` in the header, so it replaces the `onBack` found there.
   */
  onBack: () => unknown;
}

/** Above the stage: where the user is, who speaks, and what is wrong. */
export function VideoRoomTop({ props, topInset, onJoin, onBack }: VideoRoomTopProps) {
  const { room, status, streamPaused, seats, starting } = props;
  // Off air the speakers' strip is gone, but its row keeps a height of at least 44.
  const isLive = status === 'live' && !streamPaused;
  return (
    <>
      <NativeImLiveRoomHeader {...props} immersive topInset={topInset} onBack={onBack} />
      <View className="min-h-[44px] flex-row items-center gap-[8px] px-[8px]">
        <NativeImLiveRoomStatus compact room={room} status={status} streamPaused={streamPaused} />
        <View className="min-w-0 flex-1">
          {isLive ? (
            <NativeImLiveVideoCohostStrip
              seats={seats}
              seatLimit={props.seatLimit}
              live={isLive}
              onOpen={props.onOpenVideoSeats}
              onOpenUser={props.onOpenUser}
            />
          ) : null}
        </View>
      </View>
      {starting ? <LiveStartProgress starting={starting} /> : null}
      <RoomAlert
        error={props.error}
        onJoin={onJoin}
        onRetryVideo={describeHostVideo(props).canRetry ? props.onRetryVideo : undefined}
      />
    </>
  );
}
