/*
 * Checks how the microphone and camera switches behave when the media fail, the connection is
 * away, a permission is refused or the room is for voices alone. The fake choices write into a
 * small record of what the screen shows, and the media calls are mocks. A test can thus tell a
 * switch that moved from one that only produced a message.
 */
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { type LiveMediaChoices, LiveMediaControls } from './LiveMediaControls';

jest.mock('@/api/log/captureError');
beforeAll(initI18n);

function openControls(changes: Partial<LiveMediaChoices> = {}) {
  // The setters write here and choices reads it back at each call, so a second toggle starts from
  // what the first one left.
  const shown = { microphone: true, camera: false, error: '' };
  // Handed out as the same object at each call, so a test can cut the connection after the
  // controls are built.
  const session = { connected: true };
  const media = {
    // The cast lets a session with a single field stand in, as connected is what these tests vary.
    getNativeLiveRoomSession: () => session as never,
    setNativeLiveMicrophone: jest.fn(async () => {}),
    setNativeLiveCamera: jest.fn(async () => {}),
    setNativeLiveHostVideo: jest.fn(async () => {}),
    setNativeLiveCohostMicrophone: jest.fn(async () => {}),
    setNativeLiveCohostVideo: jest.fn(async () => {}),
    switchNativeLiveCamera: jest.fn(async () => 'front' as const),
    toggleNativeLivePreviewMirror: jest.fn(async () => {}),
    toggleNativeLiveCameraBeauty: jest.fn(async () => {}),
  };
  const askPermissions = jest.fn(
    async () => ({ camera: 'granted', microphone: 'granted' }) as const,
  );
  const controls = new LiveMediaControls('r', {
    isCurrent: () => true,
    hasBeauty: false,
    askPermissions,
    media,
    choices: () => ({
      microphoneLocked: false,
      microphoneEnabled: shown.microphone,
      setMicrophoneEnabled: (isEnabled) => {
        shown.microphone = isEnabled;
      },
      cameraEnabled: shown.camera,
      setCameraEnabled: (isEnabled) => {
        shown.camera = isEnabled;
      },
      cohost: false,
      hostPublishing: false,
      roomBroadcastMode: 'video',
      setMediaMode: () => {},
      setError: (text) => {
        // A cleared error is kept as an empty text, which lets the tests compare it like a
        // message.
        shown.error = text ?? '';
      },
      prepareVideoPreview: () => {},
      cancelVideoPreview: async () => {},
      ...changes,
    }),
  });
  return { controls, shown, session, media, askPermissions };
}

// Each row pairs an error code with the text the host should read for it.
test.each([
  ['RTC_MICROPHONE_MODERATOR_MUTED', 'social.liveMicrophoneLocked'],
  ['RTC_ROOM_NOT_JOINED', 'social.liveMediaReconnecting'],
] as const)('a microphone that fails with %s shows as it was', async (code, text) => {
  const { controls, shown, media } = openControls();
  media.setNativeLiveMicrophone.mockRejectedValue(new Error(code));
  await controls.toggleMicrophone();
  // The microphone was on and the toggle was to turn it off. As the call failed, the switch must
  // show on again.
  expect(shown).toMatchObject({ microphone: true, error: t(text) });
});

test('while the connection comes back, switches only say so', async () => {
  const { controls, shown, session, media } = openControls();
  session.connected = false;
  await controls.toggleMicrophone();
  await controls.toggleCamera();
  // Compares the whole record: neither switch has moved, and the message is the one change.
  expect(shown).toEqual({
    microphone: true,
    camera: false,
    error: t('social.liveMediaReconnecting'),
  });
  expect(media.setNativeLiveMicrophone).not.toHaveBeenCalled();
});

test('a camera goes on air with the phone’s leave only', async () => {
  const { controls, shown, media, askPermissions } = openControls({ hostPublishing: true });
  // The microphone is granted and the camera isn't, so the refusal must come from the camera
  // alone.
  askPermissions.mockResolvedValue({ camera: 'denied', microphone: 'granted' } as never);
  await controls.toggleCamera();
  expect(shown).toMatchObject({ camera: false, error: t('social.liveCapturePermission') });
  // Without the permission the switch stays off and no video is sent to the room.
  expect(media.setNativeLiveHostVideo).not.toHaveBeenCalled();
  askPermissions.mockResolvedValue({ camera: 'granted', microphone: 'granted' });
  await controls.toggleCamera();
  // After the second, permitted try the camera is on and the earlier message has gone.
  expect(shown).toMatchObject({ camera: true, error: '' });
});

test('a room for voices takes cameras off, never on', async () => {
  const { controls, shown, media } = openControls({ roomBroadcastMode: 'audio' });
  await controls.toggleCamera();
  // The camera was off, so this toggle would have turned it on; the room's mode refuses that with
  // a message.
  expect([shown.error, shown.camera]).toEqual([t('social.liveAudioOnly'), false]);
  // Sets the camera to on directly, since the switch refuses to do that in such a room.
  shown.camera = true;
  await controls.toggleCamera();
  // The single call with false shows both halves: the refused toggle reached no media, and the
  // second one turned the camera off.
  expect([media.setNativeLiveCamera.mock.calls, shown.camera]).toEqual([[[false]], false]);
});
