/*
 * Lays the room's sheets over it and hands each the part of the controller it works with. Most
 * stay mounted and learn from `open` whether to show; the share and presenters sheets are mounted
 * only while chosen, so any local state of theirs starts anew each time. The exit sheet doesn't
 * follow `sheet` but the controller's picture-in-picture state. For 'tools' and 'seats' nothing is
 * drawn here.
 */
import { LIVE_INDEPENDENT_SEAT_LIMIT } from '@/im/rtc/media/liveLimits';
import type { LiveConfirmations } from '../broadcast/useNativeImLiveConfirmations';
import type { ImLiveRobotConfig } from '../sheets/LiveRobot';
import { NativeImLiveAdminsSheet } from '../sheets/NativeImLiveAdminsSheet';
import { NativeImLiveDetailsSheet } from '../sheets/NativeImLiveDetailsSheet';
import { NativeImLiveExitSheet } from '../sheets/NativeImLiveExitSheet';
import { NativeImLiveInviteSheet } from '../sheets/NativeImLiveInviteSheet';
import { NativeImLiveParticipantsSheet } from '../sheets/NativeImLiveParticipantsSheet';
import { NativeImLivePresentersSheet } from '../sheets/NativeImLivePresentersSheet';
import { NativeImLiveRobotSheet } from '../sheets/NativeImLiveRobotSheet';
import { NativeImLiveShareSheet } from '../sheets/NativeImLiveShareSheet';
import type { LiveRoomController } from './useLiveRoom';

/** What lies over the room; one at a time. */
export type LiveSheet =
  | 'tools'
  | 'share'
  | 'details'
  | 'robot'
  | 'presenters'
  | 'admins'
  | 'invite'
  | 'participants'
  | 'seats';

interface LiveRoomSheetsProps {
  live: LiveRoomController;
  ask: LiveConfirmations;
  /**
   * Null doesn't mean that nothing is open: the exit sheet isn't among these values.
   */
  sheet: LiveSheet | null;
  /**
   * Clears the chosen sheet, and is passed to `minimize` as well. The exit sheet closes through
   * `setExitOpen(false)` instead.
   */
  onClose: () => void;
  onOpenUser: (userId: string) => void;
  onExit: () => void;
  /** The room's record has changed. */
  onSaved: () => void;
  /**
   * Comes from the parent, and changes go back through `onRobotChange`; no copy is kept here.
   */
  robot: ImLiveRobotConfig;
  onRobotChange: (robot: ImLiveRobotConfig) => void;
}

export function LiveRoomSheets(props: LiveRoomSheetsProps) {
  const { live, ask, sheet, onClose, onOpenUser } = props;
  // `presence.seatLimit` also decides about the presenters sheet: guest seats are reserved only
  // when it equals LIVE_INDEPENDENT_SEAT_LIMIT exactly.
  const { room, mic, presence, pictureInPicture } = live;
  // Rooms without a source group mount the admins sheet too, but the tool bar gives no way to open
  // it for them.
  const { id: roomId, creatorUserId } = room;
  return (
    <>
      <NativeImLiveParticipantsSheet
        open={sheet === 'participants'}
        participants={presence.onlineParticipants}
        status={live.state.status}
        moderationBusy={mic.busy}
        onClose={onClose}
        onOpenUser={onOpenUser}
        onMicrophoneChange={mic.setMemberMicrophoneMuted}
        onDisconnect={ask.disconnectHost}
      />
      <NativeImLiveInviteSheet
        open={sheet === 'invite'}
        roomId={roomId}
        hosts={mic.hosts}
        onClose={onClose}
      />
      <NativeImLiveAdminsSheet
        open={sheet === 'admins'}
        roomId={roomId}
        groupId={room.sourceGroupId ?? ''}
        creatorUserId={creatorUserId}
        onClose={onClose}
      />
      <NativeImLiveRobotSheet
        open={sheet === 'robot'}
        roomId={roomId}
        config={props.robot}
        onConfigChange={props.onRobotChange}
        onError={live.tellError}
        onClose={onClose}
      />
      <NativeImLiveDetailsSheet
        open={sheet === 'details'}
        room={room}
        onClose={onClose}
        onSaved={props.onSaved}
      />
      <NativeImLiveExitSheet
        open={pictureInPicture.isExitOpen}
        busy={pictureInPicture.minimizing}
        onClose={() => pictureInPicture.setExitOpen(false)}
        onMinimize={() => void pictureInPicture.minimize(onClose)}
        onExit={props.onExit}
      />
      {sheet === 'share' ? <NativeImLiveShareSheet room={room} onClose={onClose} /> : null}
      {sheet === 'presenters' ? (
        <NativeImLivePresentersSheet
          roomId={roomId}
          creatorUserId={creatorUserId}
          reservedGuestSeats={presence.seatLimit === LIVE_INDEPENDENT_SEAT_LIMIT}
          onClose={onClose}
        />
      ) : null}
    </>
  );
}
