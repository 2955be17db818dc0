import type { ReactNode, RefObject } from 'react';
import type { TextInput, View } from 'react-native';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { LiveComment } from '@/im/transport/liveChatrooms';
import type { NativeLiveMediaState } from '../media/liveMediaState';
import type { NativeLivePeer } from '../media/nativeLivePeer';
import type { LiveRoomActivityNotice } from '../stage/liveParticipant';
import type { LiveProfiles, LiveRoomStatus, LiveSeat } from '../stage/liveSeat';

export type LiveVideoFit = 'contain' | 'cover';
/** What the host is doing to the whole room. */
export type LiveRoomAction = 'stopping' | 'closing' | null;

/** How far the start of a broadcast has come. */
export interface LiveStart {
  readonly mode: ImLiveBroadcastMode;
  readonly phase: 'preparing' | 'connecting' | 'publishing' | 'finishing';
}

/** Where one participant's picture goes. */
export interface LiveCameraFrame {
  readonly width: number;
  readonly height: number;
  /** One tile among several. */
  readonly compact: boolean;
  readonly objectFit?: LiveVideoFit;
  /** Drawn above another picture. */
  readonly overlay?: boolean;
  /** Kept free for the tile's caption. */
  readonly captionInset?: number;
}

/** No seat stands for the host. */
export type RenderLiveCamera = (seat: LiveSeat | undefined, frame: LiveCameraFrame) => ReactNode;

type Action = () => unknown;

/** All that a live room's views draw and do. The presentation never waits for its callbacks. */
export interface LiveRoomPresentation {
  readonly room: ImLiveRoomAccess;
  readonly videoRef: RefObject<View | null>;
  readonly videoPresentation: boolean;
  /** The host looks at the camera's preview before going on air. */
  readonly previewFlow: boolean;
  readonly videoPreviewReady: boolean;
  /** Only while the user holds a seat. */
  readonly localUserId?: string;
  readonly inPictureInPicture?: boolean;
  /** The user speaks in somebody else's room, on camera. */
  readonly cohostVideo: boolean;
  readonly peers: readonly NativeLivePeer[];
  /** Drawn in place of a seat's picture, where it gives something. */
  readonly renderSampleVideo?: (userId: string, objectFit: LiveVideoFit | undefined) => ReactNode;
  readonly mediaState: NativeLiveMediaState;
  readonly status: LiveRoomStatus;
  readonly streamPaused: boolean;
  readonly microphoneEnabled: boolean;
  readonly cameraEnabled: boolean;
  readonly localMirror: boolean;
  readonly mediaBusy: boolean;
  readonly beautyEnabled?: boolean;
  readonly seatsCollapsed: boolean;
  readonly roomAction: LiveRoomAction;
  readonly starting: LiveStart | null;
  readonly error: string | null;
  readonly participantCount?: number;
  /** The host's first. */
  readonly seats: readonly LiveSeat[];
  readonly seatLimit: number;
  readonly profiles: LiveProfiles;
  /** The oldest first. */
  readonly comments: readonly LiveComment[];
  readonly activityNotice: LiveRoomActivityNotice | null;
  readonly activityAccessory?: ReactNode;
  readonly confirmationDialog: ReactNode;
  readonly invitationNotice: ReactNode;
  readonly commentText: string;
  readonly commentInputRef: RefObject<TextInput | null>;
  readonly commentSending: boolean;
  readonly controlsCollapsed: boolean;
  readonly videoSeatsOpen: boolean;
  readonly roomControls: ReactNode;
  readonly onControlsCollapsedChange: (collapsed: boolean) => void;
  readonly onBack: Action;
  readonly onMore: Action;
  readonly onOpenParticipants: Action;
  readonly onOpenUser: (userId: string) => unknown;
  readonly onJoinAudience: Action;
  readonly onRetryVideo: Action;
  readonly onRemoveSeat?: (userId: string) => unknown;
  readonly onOpenVideoSeats: Action;
  readonly onCloseVideoSeats: Action;
  readonly onCancelPreview: Action;
  readonly onToggleMicrophone: Action;
  readonly onToggleCamera: Action;
  readonly onSwitchCamera: Action;
  readonly onToggleMirror: Action;
  /** Missing where this phone can't beautify. */
  readonly onToggleBeauty?: Action;
  readonly onStartVideo: Action;
  readonly onCommentChange: (text: string) => void;
  readonly onSendComment: Action;
}
