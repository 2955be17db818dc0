/*
 * Lays out a room in its audio presentation, from the header at the top to the controls at the
 * bottom. It holds no state: the values and handlers come in through one LiveRoomPresentation and
 * are handed on to the parts. The error alert and the activity notice are children of the seat
 * stage, while comments and the invitation have places of their own beneath it.
 */
import { View } from 'react-native';
import { NativeImLiveRoomHeader } from '../controls/NativeImLiveRoomHeader';
import { NativeImLiveCommentsOverlay } from '../stage/comments/NativeImLiveCommentsOverlay';
import { NativeImLiveRoomActivityNotice } from '../stage/NativeImLiveRoomActivityNotice';
import { NativeImLiveRoomStage } from '../stage/seats/NativeImLiveRoomStage';
import { styles } from '../stage/stageStyles';
import { LiveBottomPanel } from './LiveBottomPanel';
import type { LiveRoomPresentation } from './liveRoomPresentation';
import { RoomAlert } from './RoomAlert';

interface AudioRoomProps {
  props: LiveRoomPresentation;
  topInset: number;
  onJoin: (() => unknown) | undefined;
}

/** A room for voices: the seats above, the chat beneath. */
export function AudioRoom({ props, topInset, onJoin }: AudioRoomProps) {
  // The stage and the comments get the same status and streamPaused, so both change in the same
  // render.
  const { status, streamPaused, profiles } = props;
  // The header takes the whole presentation, and topInset comes after the spread so that this
  // value wins over one of the same name in props.
  return (
    <View style={styles.root}>
      <NativeImLiveRoomHeader {...props} topInset={topInset} />
      <NativeImLiveRoomStage
        starting={props.starting}
        seats={props.seats}
        seatLimit={props.seatLimit}
        localUserId={props.localUserId}
        status={status}
        collapsed={props.seatsCollapsed}
        streamPaused={streamPaused}
        onRemoveSeat={props.onRemoveSeat}
        onOpenUser={props.onOpenUser}
      >
        <RoomAlert error={props.error} onJoin={onJoin} />
        <View style={styles.videoStageInset}>
          <NativeImLiveRoomActivityNotice
            notice={props.activityNotice}
            profiles={profiles}
            presentation="audio"
          />
        </View>
      </NativeImLiveRoomStage>
      <View style={styles.videoSpacer}>
        <NativeImLiveCommentsOverlay
          comments={props.comments}
          profiles={profiles}
          status={status}
          streamPaused={streamPaused}
        />
      </View>
      <View style={styles.videoInvitation}>{props.invitationNotice}</View>
      <LiveBottomPanel props={props} presentation="audio" />
    </View>
  );
}
