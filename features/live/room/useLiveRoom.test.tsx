/*
 * Runs useLiveRoom as a whole against a simulated chat world and a test media room, looking at
 * what the screen shows and what the device sends. One world and one phone serve all tests, so
 * each test opens its rooms through openRoom and ends them with leave before the next begins. The
 * cases cover lost connections, errors under a sheet, messages held by another phone, and switches
 * that must match the sent media.
 */
import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { getImSession } from '@/im/requests/bootstrap';
import { DEVICE_PORTS } from '@/im/rtc/media/mediasoupSession';
import { TestRoom } from '@/im/rtc/media/testing/TestRoom';
import { NativeImContext } from '@/im/session/nativeImStore';
import { isImReady } from '@/im/transport/engine';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { cameraPermission } from '@/platform/camera/cameraPermission.node';
import { httpRequests } from '@/platform/http/http.node';
import { microphonePermission } from '@/platform/microphone/microphonePermission.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { useLiveRoom } from './useLiveRoom';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

type World = Awaited<ReturnType<typeof startChatWorld>>;
type Phone = Awaited<ReturnType<World['open']>>;

let world: World;
let phone: Phone;
beforeAll(async () => {
  await initI18n();
  world = await startChatWorld();
  phone = await world.open();
  // Both permissions are granted before the first room opens, so the tests meet no refusal when
  // they start a microphone or camera.
  for (const permission of [cameraPermission, microphonePermission]) {
    permission.set({ status: 'granted' });
  }
});
afterAll(() => {
  phone.end();
  return world.end();
});

/**
 * Real time passes inside act, so state updates that arrive meanwhile are applied before the test
 * goes on.
 */
const wait = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));

/** The user in a room of theirs, or in a friend's who is on air. */
function openRoom(isHost: boolean) {
  const { live, people, friend } = world.messaging;
  const user = people.get(world.userId);
  const standing = isHost
    ? live.create(user, { name: 'Songs' })
    : live.start(friend.person, 'Songs');
  const media = new TestRoom();
  const { userId } = user;
  // The shared ports object is changed in place, so the room opened last receives all media calls.
  // Two open rooms at once would mix up their media.
  Object.assign(DEVICE_PORTS, media.ports, {
    requestGrant: async (...input: Parameters<typeof media.ports.requestGrant>) => {
      // The rights are read at each request, not when the room opens. A test can therefore change
      // the stage midway, and the next grant carries the new rights.
      media.grantChanges = { ...standing.stage.rightsOf(user), userId };
      const grant = await media.ports.requestGrant(...input);
      // The name joins expiry and user: with an expiry of 1000 and the user id u1 it reads
      // 1000:u1, and every ICE server of the grant gets it.
      const username = `${grant.iceExpiresAt}:${userId}`;
      return { ...grant, iceServers: grant.iceServers.map((one) => ({ ...one, username })) };
    },
  });
  // Describes the room as it stands now and lays the changes over it before parsing, so a rerender
  // goes through the same parser as the first room.
  const room = (changes: object = {}) =>
    parseImLiveRoomAccess({ ...live.describe(standing, user), ...changes }) as ImLiveRoomAccess;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={phone.store}>{children}</NativeImContext>
  );
  const refresh = async () => {};
  // The last argument says that a sheet covers the room, which makes tellError show a toast as
  // well.
  const view = renderHook(
    (shown: ImLiveRoomAccess) => useLiveRoom(shown, refresh, () => {}, true),
    {
      wrapper,
      initialProps: room(),
    },
  );
  const shown = () => {
    const { state, streamPaused, own } = view.result.current;
    const { status, error, microphoneEnabled, cameraEnabled } = state;
    // With no own peer nothing is sent, which counts here as false for both, so results can be
    // compared without undefined.
    const { audio = false, video = false } = own.sent ?? {};
    return { status, error, microphoneEnabled, cameraEnabled, streamPaused, audio, video };
  };
  // Every test ends here: after unmounting, 50 ms remain for closing down, then the media room
  // must hold nothing that was left open.
  const leave = async () => {
    view.unmount();
    await wait(50);
    expect(media.leftovers()).toEqual([]);
  };
  return { media, view, room, shown, leave, stage: standing.stage, user };
}

test('a muted host whose connection comes back is on air as before', async () => {
  const { media, view, room, shown, leave } = openRoom(true);
  media.participants = [{ identity: 'guest', role: 'audience', mirrored: false }];
  await act(() => view.result.current.broadcast.startBroadcast('audio'));
  // The broadcast began with sound, so this toggle mutes it. The host is still on air from here
  // on.
  await act(() => view.result.current.controls.toggleMicrophone());
  // Nobody sends anything: so the service sees it.
  view.rerender(room({ broadcastStatus: 'paused' }));
  // The full picture before the break is kept, as the return must restore every value in it and
  // not just the status.
  const before = shown();
  expect(before).toMatchObject({ status: 'live', error: null, microphoneEnabled: false });
  expect(before.streamPaused).toBe(false);
  // Only the connection ends, not the broadcast. The line for errors tells of reconnecting, while
  // streamPaused stays false because own.broadcasting outweighs the paused status that the service
  // reports.
  await act(async () => media.socket?.end(1006));
  expect(shown()).toMatchObject({ error: t('social.liveMediaReconnecting'), streamPaused: false });
  await waitFor(() => expect(shown()).toEqual(before), { timeout: 3000 });
  expect(view.result.current.presence.participantCount).toBe(2);
  // Whoever was there all the time is no newcomer.
  expect(view.result.current.activityNotice).toMatchObject({ id: 1, kind: 'welcome' });
  await leave();
});

test('what fails in a sheet over the room is told there, too', async () => {
  const { view, shown, leave } = openRoom(false);
  // The viewer becomes a manager first, as the action below concerns another member's microphone.
  view.rerender({ ...view.result.current.room, canManage: true });
  await act(() => view.result.current.mic.setMemberMicrophoneMuted('nobody', true));
  const { error } = shown();
  expect(error).toBeTruthy();
  // The same text must stand in the room's own line and in the toast, since the sheet hides the
  // former.
  expect(getToasts()).toMatchObject([{ title: error }]);
  // Toasts live outside the rendered hook, so unmounting the room wouldn't take this one away.
  hideToast();
  await leave();
});

/**
 * Each change has its own act, so the effects of going to the background are done before the app
 * is active again. The tests below expect this to turn the camera off and to leave the microphone
 * alone.
 */
async function lookAway(): Promise<void> {
  await act(async () => setAppStatus('background'));
  await act(async () => setAppStatus('active'));
}

test('messages that are open on another phone stay there until the viewer asks for them', async () => {
  const { payload } = await getImSession();
  phone.writer.write({ payload });
  const isHere = () => isImReady(world.userId);
  // Waits until the loss is noticed; checks made sooner could still see the old, ready connection.
  const loseMessages = async () => {
    world.messaging.realtime.kick();
    await waitFor(() => expect(isHere()).toBe(false));
  };
  const { view, room, shown, leave } = openRoom(false);
  const isWatching = () => waitFor(() => expect(shown().status).toBe('live'));
  await isWatching();
  await loseMessages();
  await lookAway();
  // A pause and its end must not fetch the messages back either, just as little as the look at
  // another app before.
  view.rerender(room({ broadcastStatus: 'paused' }));
  view.rerender(room());
  // That something does not happen can't be waited for, so 100 ms are given in which an unwanted
  // return would show.
  await wait(100);
  await isWatching();
  expect(isHere()).toBe(false);
  // Joining by hand is the viewer's request, and only this brings the messages to this phone
  // again.
  await act(() => view.result.current.audience.joinAudience());
  expect(isHere()).toBe(true);
  await loseMessages();
  // Empties the log, so the check after leaving sees only requests made from here on.
  httpRequests.length = 0;
  await leave();
  // The other phone may be in the room's chat.
  expect(httpRequests.some(({ url }) => url.endsWith('/chatrooms/leave'))).toBe(false);

  // Entering a room anew is a request as well: the messages come back without a call to
  // joinAudience.
  const next = openRoom(false);
  await waitFor(() => expect(isHere()).toBe(true));
  await next.leave();
});

describe('whoever is on air sees on their switches what is sent', () => {
  // Compares three things at once: the switches, the media really sent and an undisturbed live
  // status. It waits, because media follows a switch with some delay.
  async function expectTruth(
    { shown }: ReturnType<typeof openRoom>,
    audio: boolean,
    video: boolean,
  ) {
    const switches = { microphoneEnabled: audio, cameraEnabled: video };
    await waitFor(() =>
      expect(shown()).toMatchObject({ status: 'live', error: null, audio, video, ...switches }),
    );
  }

  test('a host, from the preview on', async () => {
    const live = openRoom(true);
    const { result } = live.view;
    await act(async () => result.current.controls.beginVideoPreview());
    await waitFor(() => expect(result.current.broadcast.videoPreviewReady).toBe(true));
    // The preview's camera goes off behind another app and stays off on return, until the host
    // switches it on.
    await lookAway();
    expect(live.shown()).toMatchObject({ cameraEnabled: false, video: false });
    await act(() => result.current.controls.toggleCamera());
    expect(live.shown()).toMatchObject({ cameraEnabled: true, video: true });
    // Before the start this only chooses: the broadcast then begins with video but without sound,
    // hence false and true below.
    await act(() => result.current.controls.toggleMicrophone());
    await act(() => result.current.broadcast.startBroadcast('video'));
    await expectTruth(live, false, true);
    await act(() => result.current.controls.toggleMicrophone());
    await lookAway();
    await expectTruth(live, true, false);
    // Ending leaves the room open but paused. The start that follows clears the pause through
    // onStarted.
    await act(() => result.current.hostActions.endStream());
    expect(live.shown()).toMatchObject({ streamPaused: true, audio: false, video: false });
    await act(() => result.current.broadcast.startBroadcast('audio'));
    await expectTruth(live, true, false);
    await live.leave();
  });

  test('a host whose room the media server has ended comes back as they were', async () => {
    const live = openRoom(true);
    const { result } = live.view;
    await act(async () => result.current.controls.beginVideoPreview());
    await waitFor(() => expect(result.current.broadcast.videoPreviewReady).toBe(true));
    await act(() => result.current.broadcast.startBroadcast('video'));
    // Camera and mirror are changed from how the broadcast began, so that a return to the defaults
    // would be noticed below.
    await act(() => result.current.controls.switchCamera());
    await act(() => result.current.controls.toggleMirror());
    const { cameraFacing, previewMirrors } = result.current.own;
    expect(cameraFacing).toBe('front');
    // The old socket is remembered, as only a different one proves that the room was entered
    // again.
    const { socket } = live.media;
    await act(async () => live.media.send('roomState', { state: 'ended' }));
    await waitFor(() => expect(live.media.socket).not.toBe(socket));
    await expectTruth(live, true, true);
    expect(result.current.own).toMatchObject({ cameraFacing, previewMirrors });
    await live.leave();
  });

  test('a speaker, the second time, too', async () => {
    const live = openRoom(false);
    const { result } = live.view;
    await waitFor(() => expect(live.shown().status).toBe('live'));
    // The right to present is added on the stage alone. It reaches the device with the next grant,
    // which the request for the microphone brings about.
    live.stage.presenters.add(live.user);
    await act(() => result.current.mic.request());
    await expectTruth(live, true, false);
    await act(() => result.current.controls.toggleCamera());
    await expectTruth(live, true, true);
    live.view.rerender(live.room({ canManage: true }));
    await lookAway();
    await expectTruth(live, true, false);
    // Leaving the seat and asking again must start with sound alone, even though the camera had
    // been used the first time.
    await act(() => result.current.mic.disconnect());
    await act(() => result.current.mic.request());
    await expectTruth(live, true, false);
    // As a host they begin anew.
    live.view.rerender(live.room({ canHost: true }));
    // The change to host gives the screen another scope name, so its state starts over: status
    // waiting and no sound sent.
    await waitFor(() => expect(live.shown()).toMatchObject({ status: 'waiting', audio: false }));
    await live.leave();
  });
});
