/*
 * Turns a control's id and the room's state into what a view needs to draw it: icon, label keys,
 * accent, flags and the handler for a press. One function per id does the work, and the small
 * predicates above them hold the shared rules on when media or the room may be touched. Nothing is
 * kept between calls, so a description must be built anew when the input changes. Which controls
 * appear, and in what order, isn't decided here.
 */
import '@/ui/i18n/messages/liveBroadcast';
import ChevronsDownUp from 'lucide-react-native/icons/chevrons-down-up';
import ChevronsUpDown from 'lucide-react-native/icons/chevrons-up-down';
import Hand from 'lucide-react-native/icons/hand';
import PictureInPicture2 from 'lucide-react-native/icons/picture-in-picture-2';
import Share2 from 'lucide-react-native/icons/share-2';
import SquarePen from 'lucide-react-native/icons/square-pen';
import UsersRound from 'lucide-react-native/icons/users-round';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { IconGlyph } from '@/ui/toolkit/Icon';
import type { LiveControlId, LiveControlInput } from './liveControlInput';
import { liveRoomIcons as icons } from './liveRoomIcons';

export interface LiveControl {
  readonly icon: IconGlyph;
  /** Joined by a point where there are two. */
  readonly labels: readonly MessageKey[];
  /**
   * Undefined means no accent; useAccentColor turns the three names into theme colours.
   */
  readonly accent?: 'error' | 'warning' | 'safety';
  /**
   * Set by manage alone, from pendingCount, and a zero is passed on as it is.
   */
  readonly badge?: number;
  readonly loading?: boolean;
  /**
   * Undefined for editDetails and robot, which no state here turns off.
   */
  readonly disabled?: boolean;
  readonly onPress: () => unknown;
}

type Describe = (input: LiveControlInput) => LiveControl;

/**
 * Tests for undefined, while isRoomBusy tests for null: the two idle values aren't
 * interchangeable.
 */
const isStarting = ({ startingMode }: LiveControlInput) => startingMode !== undefined;
const isRoomBusy = ({ roomAction }: LiveControlInput) => roomAction !== null;
const hasEnded = ({ status }: LiveControlInput) => status === 'ended';
/**
 * The gate for asking to speak and for using the microphone or camera. A room with status 'live'
 * and streamPaused true fails it, so those controls are disabled during a pause.
 */
const isMediaReady = (input: LiveControlInput) =>
  input.mediaConnected &&
  input.status === 'live' &&
  !input.streamPaused &&
  !isStarting(input) &&
  !isRoomBusy(input);
/**
 * Switching, mirroring and beauty need a picture, so they are also off while the camera is off or
 * a device is being changed. A missing mediaBusy counts as idle.
 */
const isCameraStill = (input: LiveControlInput) =>
  !isMediaReady(input) || !input.cameraEnabled || input.mediaBusy === true || input.micBusy;

/**
 * The Record makes the compiler ask for an entry when an id joins LiveControlId, so the lookup
 * needs no fallback.
 */
const DESCRIPTIONS: Readonly<Record<LiveControlId, Describe>> = {
  // The icon shows the present state and the label what a press will do: a microphone that is on
  // has Mic and 'social.liveMute'. A lock replaces the label and disables the control, but leaves
  // icon and accent to the on or off state.
  microphone: (input) => {
    const { microphoneEnabled: isOn, microphoneLocked = false, mediaBusy = false } = input;
    const toggle = isOn ? 'social.liveMute' : 'social.liveUnmute';
    return {
      icon: isOn ? icons.Mic : icons.MicOff,
      labels: [microphoneLocked ? 'social.liveMicrophoneLocked' : toggle],
      accent: isOn ? undefined : 'error',
      disabled: microphoneLocked || !isMediaReady(input) || mediaBusy || input.micBusy,
      onPress: input.onToggleMicrophone,
    };
  },
  // The same switch has other label keys for a host than for a guest. The safety accent marks a
  // guest's camera that is off; a host's has no accent in either state.
  camera: (input) => {
    const { cameraEnabled: isOn, canHost, mediaBusy = false } = input;
    const hostLabel = isOn ? 'social.liveCameraOff' : 'social.liveCameraOn';
    const ownLabel = isOn ? 'social.liveOwnCameraOff' : 'social.liveOwnCameraOn';
    return {
      icon: isOn ? icons.Camera : icons.CameraOff,
      labels: [canHost ? hostLabel : ownLabel],
      accent: !canHost && !isOn ? 'safety' : undefined,
      loading: mediaBusy,
      disabled: !isMediaReady(input) || input.micBusy,
      onPress: input.onToggleCamera,
    };
  },
  switchCamera: (input) => ({
    icon: icons.RefreshCw,
    labels: ['social.liveSwitchCamera'],
    disabled: isCameraStill(input),
    onPress: input.onSwitchCamera,
  }),
  // Two labels, the control's name and its present state, unlike beauty, whose single label names
  // the change a press makes.
  mirror: (input) => ({
    icon: icons.FlipHorizontal2,
    labels: [
      'social.livePreviewMirror',
      input.localMirror ? 'social.liveMirrorOn' : 'social.liveMirrorOff',
    ],
    accent: input.localMirror ? 'safety' : undefined,
    disabled: isCameraStill(input),
    onPress: input.onToggleMirror,
  }),
  beauty: (input) => ({
    icon: icons.Sparkles,
    labels: [input.beautyEnabled ? 'social.liveBeautyOff' : 'social.liveBeautyOn'],
    accent: input.beautyEnabled ? 'safety' : undefined,
    disabled: isCameraStill(input),
    // The handler is optional. keepOffered drops the control without it, and the wrapper makes a
    // press do nothing if it is described all the same.
    onPress: () => input.onToggleBeauty?.(),
  }),
  // One control both asks and cancels: micRequestPending picks label, accent and handler. A busy
  // microphone, a busy room or an ended one blocks both.
  micRequest: (input) => {
    const { micRequestPending: isPending, micBusy } = input;
    // A pending request can be taken back when media isn't ready; a new one can't be made then.
    // With status 'waiting' and nothing busy, the control is enabled for a pending request and
    // disabled without one.
    const mayAsk = isPending || (input.canRequestMic && isMediaReady(input));
    return {
      icon: Hand,
      labels: [isPending ? 'social.liveMicCancel' : 'social.liveMicRequest'],
      accent: isPending ? 'warning' : undefined,
      loading: micBusy,
      disabled: isRoomBusy(input) || micBusy || hasEnded(input) || !mayAsk,
      onPress: isPending ? input.onCancelMic : input.onRequestMic,
    };
  },
  notify: (input) => {
    const { notifyEnabled: isOn, communityVoice } = input;
    const community = isOn ? 'community.following' : 'community.interest';
    const own = isOn ? 'social.liveNotifyOn' : 'social.liveNotifyOff';
    return {
      icon: isOn ? icons.Bell : icons.BellOff,
      labels: [communityVoice ? community : own],
      accent: isOn ? 'safety' : undefined,
      loading: input.notifyBusy,
      disabled: isRoomBusy(input),
      onPress: input.onToggleNotify,
    };
  },
  // Doesn't ask for isMediaReady, so a speaker can still leave while the stream is paused or media
  // isn't connected.
  disconnect: (input) => ({
    icon: icons.PhoneOff,
    labels: ['social.liveMicDisconnect'],
    disabled: isRoomBusy(input) || input.micBusy,
    onPress: input.onDisconnect,
  }),
  // Loading follows this control's own mode, but a start in either mode disables both: with
  // startingMode 'audio', startVideo is disabled without a spinner.
  startAudio: (input) => ({
    icon: icons.AudioLines,
    labels: [input.startingMode === 'audio' ? 'social.liveStartBusy' : 'social.liveAudioStart'],
    accent: 'safety',
    loading: input.startingMode === 'audio',
    disabled: isRoomBusy(input) || isStarting(input) || hasEnded(input),
    onPress: input.onStartAudio,
  }),
  startVideo: (input) => ({
    icon: icons.Video,
    labels: [input.startingMode === 'video' ? 'social.liveStartBusy' : 'social.liveStart'],
    loading: input.startingMode === 'video',
    disabled: isRoomBusy(input) || isStarting(input) || hasEnded(input),
    onPress: input.onStartVideo,
  }),
  // Stops or resumes, depending on streamPaused. It must not depend on isMediaReady, which fails
  // during a pause and would make resuming impossible.
  stream: (input) => {
    const isStopping = input.roomAction === 'stopping';
    const toggle = input.streamPaused ? 'social.liveResume' : 'social.liveStop';
    return {
      icon: input.streamPaused ? icons.Play : icons.Pause,
      labels: [isStopping ? 'social.liveStopping' : toggle],
      accent: 'warning',
      loading: isStarting(input) || isStopping,
      disabled: hasEnded(input) || input.roomAction === 'closing',
      onPress: input.onToggleStream,
    };
  },
  // Shuts out the stream control by way of roomAction: 'stopping' disables this one and 'closing'
  // disables stream, so one can't be started during the other.
  close: (input) => {
    const isClosing = input.roomAction === 'closing';
    return {
      icon: icons.X,
      labels: [isClosing ? 'social.liveClosing' : 'social.liveCloseLiveShort'],
      accent: 'error',
      loading: isClosing,
      disabled: isStarting(input) || hasEnded(input) || input.roomAction === 'stopping',
      onPress: () => input.onCloseRoom?.(),
    };
  },
  manage: (input) => ({
    icon: UsersRound,
    labels: ['social.liveMicManage'],
    badge: input.pendingCount,
    disabled: isRoomBusy(input),
    onPress: input.onOpenTools,
  }),
  share: (input) => ({
    icon: Share2,
    labels: ['social.liveShareShort'],
    disabled: isRoomBusy(input),
    onPress: input.onShare,
  }),
  // collapsed is the present state, so icon and label offer the opposite.
  seats: (input) => ({
    icon: input.collapsed ? ChevronsUpDown : ChevronsDownUp,
    labels: [input.collapsed ? 'social.liveExpandSeats' : 'social.liveCollapseSeats'],
    disabled: isRoomBusy(input),
    onPress: input.onToggleSeats,
  }),
  minimize: (input) => ({
    icon: PictureInPicture2,
    labels: ['social.livePipAction'],
    loading: input.minimizing,
    disabled: isRoomBusy(input) || input.minimizing === true,
    onPress: () => input.onMinimize?.(),
  }),
  editDetails: (input) => ({
    icon: SquarePen,
    labels: ['social.liveEditDetails'],
    onPress: () => input.onEditDetails?.(),
  }),
  robot: (input) => ({
    icon: icons.Bot,
    labels: ['social.liveRobotManage'],
    onPress: input.onOpenRobot,
  }),
};

/**
 * The handlers come from this very input, so a description kept for later may call outdated ones.
 */
export function describeControl(id: LiveControlId, input: LiveControlInput): LiveControl {
  return DESCRIPTIONS[id](input);
}
