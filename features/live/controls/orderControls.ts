/*
 * Decides which controls the tool bar and the sheet hold, and in what order. Both first take a
 * broad list that fits the user's role and the state of the stream, then keepOffered strikes out
 * what doesn't apply without moving the rest. The lists may therefore name controls that don't
 * show in the end, and a new control needs a place in a list as well as any condition in the
 * filter.
 */
import type { LiveControlId, LiveControlInput } from './liveControlInput';

const CAMERA_ONLY: readonly LiveControlId[] = ['startVideo', 'camera', 'switchCamera', 'mirror'];

/** The tool bar, from left to right. */
export function barControls(input: LiveControlInput): readonly LiveControlId[] {
  // The look picks the layout here, while the filter goes by roomMediaMode.
  return keepOffered(input, input.presentation === 'video' ? videoBar(input) : audioBar(input));
}

/** The sheet with everything else, from top to bottom. */
export function toolControls(input: LiveControlInput): readonly LiveControlId[] {
  const { canHost, canManage, connected } = input;
  const host: readonly LiveControlId[] = [
    ...(isNotStarted(input)
      ? (['startAudio', 'startVideo'] as const)
      : (['microphone', ...videoMedia(input), 'stream'] as const)),
    'robot',
  ];
  // Speaking is asked before managing: a connected manager gets the speaker's tools, and one who
  // isn't connected gets none from this part.
  const others: readonly LiveControlId[] = connected
    ? [...ownMedia(input), 'disconnect', 'notify']
    : canManage
      ? []
      : ['micRequest', 'notify'];
  const tools: readonly LiveControlId[] = canHost ? host : others;
  return keepOffered(input, ['editDetails', ...tools, 'beauty', 'minimize', 'close']);
}

function audioBar(input: LiveControlInput): LiveControlId[] {
  const { canHost, canManage, connected } = input;
  const others = connected ? ownMedia(input) : (['micRequest'] as const);
  // One place for three controls, and manage wins it. A connected manager would lose disconnect
  // that way, so the list below puts it in front: disconnect, manage, share.
  const last = canManage ? 'manage' : connected ? 'disconnect' : 'notify';
  return [
    ...(canHost
      ? hostMedia(input, ['startAudio', 'startVideo'], ['microphone', 'camera'])
      : others),
    ...(!canHost && connected && canManage ? (['disconnect'] as const) : []),
    last,
    'share',
    'close',
    'seats',
    'minimize',
  ];
}

function videoBar(input: LiveControlInput): LiveControlId[] {
  const { canHost, canManage, connected } = input;
  if (canHost) {
    const onAir: readonly LiveControlId[] = ['microphone', ...videoMedia(input)];
    const media = hostMedia(input, ['startVideo', 'startAudio'], onAir);
    return [...media, 'manage', 'share', 'close', 'minimize'];
  }
  return [
    ...(connected
      ? ([...ownMedia(input), 'disconnect'] as const)
      : (['micRequest', 'notify'] as const)),
    ...(canManage ? (['manage'] as const) : []),
    'share',
    'minimize',
  ];
}

/**
 * Both starts are passed in and keepOffered leaves one: startAudio in an audio room, startVideo in
 * a video room. During a pause 'stream' stands in for the media controls, which are disabled then.
 */
function hostMedia(
  input: LiveControlInput,
  starts: readonly LiveControlId[],
  onAir: readonly LiveControlId[],
): readonly LiveControlId[] {
  if (isNotStarted(input)) return starts;
  return input.streamPaused ? ['stream'] : onAir;
}

/**
 * A paused stream counts as started whatever its status, so the host can resume it. An ended room
 * without a pause counts as not started, and describeControl disables its start buttons.
 */
const isNotStarted = ({ status, streamPaused }: LiveControlInput) =>
  status !== 'live' && !streamPaused;

function ownMedia({ cameraEnabled }: LiveControlInput): readonly LiveControlId[] {
  return ['camera', 'microphone', ...(cameraEnabled ? (['switchCamera', 'mirror'] as const) : [])];
}

/**
 * Stricter than ownMedia: a host with cameraEnabled true but mediaMode 'audio' gets camera without
 * switchCamera and mirror.
 */
function videoMedia({ mediaMode, cameraEnabled }: LiveControlInput): readonly LiveControlId[] {
  const isOn = mediaMode === 'video' && cameraEnabled;
  return ['camera', ...(isOn ? (['switchCamera', 'mirror'] as const) : [])];
}

/** Without what this room, this user or this phone doesn't have. */
function keepOffered(
  input: LiveControlInput,
  controls: readonly LiveControlId[],
): readonly LiveControlId[] {
  const missing = new Set<LiveControlId>([
    ...(input.roomMediaMode === 'audio' ? CAMERA_ONLY : (['startAudio'] as const)),
    ...(input.communityVoice ? (['share'] as const) : []),
    ...(input.onToggleBeauty ? [] : (['beauty'] as const)),
    ...(input.canHost && input.onCloseRoom ? [] : (['close'] as const)),
    ...(input.onMinimize ? [] : (['minimize'] as const)),
    ...(input.onEditDetails ? [] : (['editDetails'] as const)),
    ...(input.canHost && input.robotAvailable ? [] : (['robot'] as const)),
  ]);
  return controls.filter((control) => !missing.has(control));
}
