/*
 * Checks which controls a user gets, in which order, and when one is disabled. The cases start
 * from one listener in an audio room and change a few fields, so a row shows just what sets its
 * user apart. The lists are compared whole, which makes a change of order fail as much as a
 * missing control.
 */
import { describeControl } from './describeControl';
import type { LiveControlId, LiveControlInput } from './liveControlInput';
import { barControls, toolControls } from './orderControls';

const nothing = () => {};
/**
 * A user who may neither host nor manage and isn't speaking. onToggleBeauty, onMinimize and
 * onEditDetails are left out, so those three controls stay away unless a case adds the handler.
 * onCloseRoom is there, yet close is withheld because canHost is false.
 */
const listener: LiveControlInput = {
  presentation: 'audio',
  roomMediaMode: 'audio',
  mediaMode: 'audio',
  status: 'live',
  streamPaused: false,
  roomAction: null,
  canHost: false,
  canManage: false,
  connected: false,
  mediaConnected: true,
  canRequestMic: true,
  micRequestPending: false,
  micBusy: false,
  microphoneEnabled: true,
  cameraEnabled: true,
  localMirror: false,
  notifyEnabled: false,
  notifyBusy: false,
  pendingCount: 0,
  robotAvailable: false,
  collapsed: false,
  onToggleMicrophone: nothing,
  onToggleCamera: nothing,
  onSwitchCamera: nothing,
  onToggleMirror: nothing,
  onStartAudio: nothing,
  onStartVideo: nothing,
  onToggleStream: nothing,
  onCloseRoom: nothing,
  onRequestMic: nothing,
  onCancelMic: nothing,
  onDisconnect: nothing,
  onToggleNotify: nothing,
  onOpenTools: nothing,
  onShare: nothing,
  onToggleSeats: nothing,
  onOpenRobot: nothing,
};
/**
 * Sets all three modes at once, since look, room media and sent media are read separately.
 */
const video = { presentation: 'video', roomMediaMode: 'video', mediaMode: 'video' } as const;
const host = { canHost: true, canManage: true };
const before = { ...host, status: 'waiting' } as const;

// The two lists are the bar in an audio room and in a video room. The speaker shows the filter at
// work: ownMedia names camera, switchCamera and mirror in both, but the audio room loses them and
// keeps the microphone.
test.each<[string, Partial<LiveControlInput>, readonly LiveControlId[], readonly LiveControlId[]]>([
  ['a listener', {}, ['micRequest', 'notify', 'share', 'seats'], ['micRequest', 'notify', 'share']],
  [
    'a manager',
    { canManage: true },
    ['micRequest', 'manage', 'share', 'seats'],
    ['micRequest', 'notify', 'manage', 'share'],
  ],
  [
    'a speaker',
    { connected: true },
    ['microphone', 'disconnect', 'share', 'seats'],
    ['camera', 'microphone', 'switchCamera', 'mirror', 'disconnect', 'share'],
  ],
  [
    'a host before the start',
    before,
    ['startAudio', 'manage', 'share', 'close', 'seats'],
    ['startVideo', 'manage', 'share', 'close'],
  ],
  [
    'a host on air',
    host,
    ['microphone', 'manage', 'share', 'close', 'seats'],
    ['microphone', 'camera', 'switchCamera', 'mirror', 'manage', 'share', 'close'],
  ],
  [
    'a host who pauses',
    { ...host, streamPaused: true },
    ['stream', 'manage', 'share', 'close', 'seats'],
    ['stream', 'manage', 'share', 'close'],
  ],
])('%s gets these controls', (_, user, inAudio, inVideo) => {
  expect(barControls({ ...listener, ...user })).toEqual(inAudio);
  // The user's changes are spread last, so they win over the video fields and the listener's.
  expect(barControls({ ...listener, ...video, ...user })).toEqual(inVideo);
});

test('the sheet offers what the phone and the room have, and closes with the last word', () => {
  const tools = toolControls({
    ...listener,
    ...video,
    ...host,
    robotAvailable: true,
    onToggleBeauty: nothing,
  });
  expect(tools).toEqual([
    'microphone',
    'camera',
    'switchCamera',
    'mirror',
    'stream',
    'robot',
    'beauty',
    'close',
  ]);
  // A manager who doesn't speak gets no tools of their own, and the shared ones lack a handler or
  // need a host, so the sheet is empty.
  expect(toolControls({ ...listener, communityVoice: true, canManage: true })).toEqual([]);
});

// The second and third rows differ in a pending request alone: it can be cancelled in a waiting
// room, where a new one can't be made.
test.each<[LiveControlId, Partial<LiveControlInput>, boolean]>([
  ['micRequest', {}, false],
  ['micRequest', { status: 'waiting' }, true],
  ['micRequest', { status: 'waiting', micRequestPending: true }, false],
  ['microphone', { microphoneLocked: true }, true],
  ['stream', { roomAction: 'closing' }, true],
  ['close', { roomAction: 'stopping' }, true],
  ['share', { roomAction: 'stopping' }, true],
  ['startVideo', { startingMode: 'audio' }, true],
])('%s with %j is off: %s', (control, change, isOff) => {
  expect(describeControl(control, { ...listener, ...change }).disabled).toBe(isOff);
});
