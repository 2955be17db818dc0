/*
 * Holds the state and handlers from which the room's controls are chosen and described, along with
 * the ids of those controls. orderControls reads it to pick ids and describeControl to fill them
 * in, so both must get the same input or a control may be offered in a state that doesn't fit it.
 * Some optional handlers also decide whether their control is offered at all.
 */
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { LiveRoomAction } from '../room/liveRoomPresentation';
import type { LiveRoomStatus } from '../stage/liveSeat';

type Action = () => unknown;

/** What decides which controls a room offers, and what they do. */
export interface LiveControlInput {
  /** The room's look: seats, or a stage with pictures. */
  readonly presentation: ImLiveBroadcastMode;
  /**
   * Filters controls, apart from the look: 'audio' removes the camera's, and 'video' removes
   * startAudio.
   */
  readonly roomMediaMode: ImLiveBroadcastMode;
  /** What this device sends. */
  readonly mediaMode: ImLiveBroadcastMode;
  readonly status: LiveRoomStatus;
  readonly streamPaused: boolean;
  /**
   * Undefined unless a start is under way; the mode tells which start button shows as loading.
   */
  readonly startingMode?: ImLiveBroadcastMode;
  /**
   * Null when idle. Other values disable most room controls, with 'stopping' and 'closing' told
   * apart by stream and close.
   */
  readonly roomAction: LiveRoomAction;
  readonly canHost: boolean;
  readonly canManage: boolean;
  /** The user speaks in this room. */
  readonly connected: boolean;
  readonly mediaConnected: boolean;
  readonly canRequestMic: boolean;
  readonly micRequestPending: boolean;
  readonly micBusy: boolean;
  readonly microphoneEnabled: boolean;
  /**
   * Missing counts as unlocked.
   */
  readonly microphoneLocked?: boolean;
  readonly cameraEnabled: boolean;
  readonly mediaBusy?: boolean;
  readonly localMirror: boolean;
  readonly beautyEnabled?: boolean;
  readonly notifyEnabled: boolean;
  readonly notifyBusy: boolean;
  /**
   * Changes the labels of notify and removes share.
   */
  readonly communityVoice?: boolean;
  readonly pendingCount: number;
  readonly robotAvailable: boolean;
  readonly minimizing?: boolean;
  /** The seats are. */
  readonly collapsed: boolean;
  readonly onToggleMicrophone: Action;
  readonly onToggleCamera: Action;
  readonly onSwitchCamera: Action;
  readonly onToggleMirror: Action;
  /**
   * Without it beauty isn't offered; onMinimize and onEditDetails work the same way.
   */
  readonly onToggleBeauty?: Action;
  readonly onStartAudio: Action;
  readonly onStartVideo: Action;
  readonly onToggleStream: Action;
  /**
   * Has to be there for close to be offered, and the user must be a host too.
   */
  readonly onCloseRoom?: Action;
  readonly onRequestMic: Action;
  readonly onCancelMic: Action;
  readonly onDisconnect: Action;
  readonly onToggleNotify: Action;
  readonly onOpenTools: Action;
  readonly onShare: Action;
  readonly onToggleSeats: Action;
  readonly onMinimize?: Action;
  readonly onOpenRobot: Action;
  readonly onEditDetails?: Action;
}

export type LiveControlId =
  | 'microphone'
  | 'camera'
  | 'switchCamera'
  | 'mirror'
  | 'beauty'
  | 'micRequest'
  | 'notify'
  | 'disconnect'
  | 'startAudio'
  | 'startVideo'
  | 'stream'
  | 'close'
  | 'manage'
  | 'share'
  | 'seats'
  | 'minimize'
  | 'editDetails'
  | 'robot';
