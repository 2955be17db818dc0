/*
 * Renders the call overlay from a hand-made connected video call and checks what a user or a
 * screen reader would find. The tests run through the overlay's own hook: setRtcBackground
 * supplies the platform side, and tellRtcBackgroundEvent feeds in the small-window changes. A
 * session id makes the overlay offer the small window, so tests that don't concern it pass null.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { MediaSession } from '@/im/rtc/media/mediaSession';
import {
  setRtcBackground,
  tellRtcBackgroundEvent,
} from '@/platform/rtc-background/rtcBackground.node';
import { openRecoveryDialog } from '@/ui/errors/recoveryDialog';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { NativeImCallState } from '../call/callState';
import { NativeImCallOverlay } from './NativeImCallOverlay';

// The explicit extension loads the .ts implementation, whatever the resolver would pick for the
// bare path.
jest.mock('@/ui/modal/useDoubleTapPause', () =>
  jest.requireActual('@/ui/modal/useDoubleTapPause.ts'),
);
jest.mock('@/ui/errors/recoveryDialog', () => ({ openRecoveryDialog: jest.fn() }));

/**
 * One id serves as the prop, as the argument expected at the platform call and as the session of
 * the event, so all three concern the same call.
 */
const SESSION = 'call:1:me:call-1';
/**
 * A room without peers is enough: the overlay shows pictures only when there is a room, and
 * subscribing has to give back an unsubscribe function.
 */
const ROOM = { peers: () => [], subscribe: () => () => {} } as Partial<MediaSession>;
const VIDEO_CALL: NativeImCallState = {
  active: {
    reservation: {
      reservationId: 'call-1',
      callerUserId: 'me',
      calleeUserId: 'you',
      mediaType: 'video',
      status: 'connected',
    },
    session: { callId: 'call-1' },
    otherUserId: 'you',
    mediaType: 'video',
    stage: 'connected',
    imSession: { generation: 1, userId: 'me' },
  },
  room: ROOM as MediaSession,
  error: null,
  microphoneEnabled: true,
  cameraEnabled: true,
  audioOutput: 'speaker',
  audioOutputs: ['default', 'speaker'],
  playbackMuted: false,
  cameraFacing: 'front',
  remoteVideoAvailable: true,
  remoteCameraOff: false,
  isOtherGone: false,
  videoUpgradeCameraEnabled: false,
};

const open = (backgroundSessionId: string | null, call = VIDEO_CALL) => {
  const nothing = jest.fn();
  const settled = async () => {};
  return renderWithUi(
    <NativeImCallOverlay
      call={call}
      currentUserId="me"
      backgroundSessionId={backgroundSessionId}
      other={{ name: 'Ann' }}
      onAccept={settled}
      onHangup={settled}
      onToggleMicrophone={nothing}
      onToggleCamera={nothing}
      onSwitchCamera={nothing}
      onTogglePlaybackMute={nothing}
      onSelectAudioOutput={settled}
      onRefreshAudioOutputs={settled}
      onRequestVideoUpgrade={nothing}
      onDecideVideoUpgrade={nothing}
      onToggleVideoUpgradeCamera={nothing}
    />,
  );
};

const button = (name: string) => screen.queryByRole('button', { name });

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});
// The background set by a test outlives its render, so it is cleared before the next one.
afterEach(() => setRtcBackground(null));

test('the phone’s small window shows nothing but the call’s pictures', async () => {
  const enterPictureInPicture = jest.fn(async () => true);
  setRtcBackground({
    enterPictureInPicture,
    updateSession: async () => ({ foregroundService: true }),
    endSession: async () => {},
    takePendingDismissed: async () => null,
  });
  open(SESSION);
  const minimize = async () => {
    await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Small window' })));
  };
  await minimize();
  expect(enterPictureInPicture).toHaveBeenCalledWith(SESSION);
  expect(openRecoveryDialog).not.toHaveBeenCalled();

  const tell = (inPictureInPicture: boolean) =>
    act(() => tellRtcBackgroundEvent({ sessionId: SESSION, type: 'pipState', inPictureInPicture }));
  tell(true);
  expect([button('Hang up'), screen.queryByText('Ann')]).toEqual([null, null]);
  tell(false);
  expect(button('Hang up')).not.toBeNull();

  // A refusal comes as false, not as a rejection, and must still end in the recovery dialog. It
  // holds for this one press; a count of 1 afterwards shows that the successful press added none.
  enterPictureInPicture.mockResolvedValueOnce(false);
  await minimize();
  expect(openRecoveryDialog).toHaveBeenCalledTimes(1);
});

test('a phone without a small window offers none', () => {
  open(null);
  expect(button('Hang up')).not.toBeNull();
  expect(button('Small window')).toBeNull();
});

test('the heading, to which a screen reader is led, says that somebody is calling', () => {
  const { active } = VIDEO_CALL;
  // With no room and a stage before connected, CallIdentity stands in for the video header, so the
  // heading found here is the one it draws.
  open(null, { ...VIDEO_CALL, room: null, active: active && { ...active, stage: 'incoming' } });
  expect(screen.getByRole('header', { name: 'Ann is calling with video' })).toBeOnTheScreen();
});

test('a finger that was on its way to what the call covers presses nothing', () => {
  // Fake timers have to be in place before the overlay mounts, or the shield would wait on the
  // real clock.
  jest.useFakeTimers();
  open(null);
  const shield = () => screen.queryByTestId('double-tap-shield');
  expect(shield()).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(400));
  expect(shield()).toBeNull();
  jest.useRealTimers();
});
