import { captureError } from '@/api/log/captureError';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { cameraPermission } from '@/platform/camera/cameraPermission.node';
import { microphonePermission } from '@/platform/microphone/microphonePermission.node';
import type { MediasoupSession } from './mediasoupSession';
import {
  hangUp,
  hangUpAll,
  leftoversOf,
  momentsOf,
  openCall,
  openTalk,
  pass,
  passTicks,
  type TestCall,
  talk,
} from './testing/openCall';
import { USER } from './testing/TestRoom';

jest.mock('@/api/log/captureError');
jest.useFakeTimers();

beforeEach(() => {
  jest.mocked(captureError).mockClear();
  setAppStatus('active');
  for (const permission of [cameraPermission, microphonePermission]) {
    permission.set({ status: 'granted' });
  }
});
afterEach(hangUpAll);

const seen = (session: MediasoupSession) =>
  session.peers().map(({ userId, audio, video, streamURL }) => ({
    userId,
    audio,
    video,
    hasPicture: streamURL !== undefined,
  }));
const BOTH_TALK = [USER, 'u2'].map((userId) => ({
  userId,
  audio: true,
  video: true,
  hasPicture: true,
}));

test('two people hear and see each other', async () => {
  const { session, states } = await openTalk();
  expect(seen(session)).toEqual(BOTH_TALK);
  expect(states).toEqual(['connecting', 'connected']);
});

describe('whatever a session waits for, nothing of it is left when it ends', () => {
  const faults: Record<string, (call: TestCall) => void> = {
    'the network breaks': ({ room }) => room.socket?.end(1006),
    'the server ends it': ({ room }) => room.socket?.end(4003),
    'the node fails': ({ room }) => room.send('nodeFailed', {}),
    'its owner hangs up': ({ session }) => void session.disconnect(),
    'another user signs in': ({ owner }) => {
      owner.isCurrent = false;
    },
    'the app is left': () => setAppStatus('background'),
  };

  /** Everything that takes time: two publications, a preview, a turn of the camera. */
  async function tryCamera(call: TestCall): Promise<void> {
    await talk(call);
    const { session } = call;
    const uses = [
      () => session.switchCamera('back'),
      () => session.setCameraEnabled(false, 'back'),
      () => session.previewCamera('front'),
      () => session.setCameraEnabled(true, 'front'),
    ];
    for (const use of uses) await use().catch(() => {});
  }

  test.each(Object.entries(faults))('while %s', async (_name, strike) => {
    const whole = openCall();
    await Promise.all([tryCamera(whole), pass()]);
    await hangUp(whole.session);
    const { steps } = whole.room;
    expect(steps.filter((name) => name === 'camera')).toHaveLength(3);

    for (const { name, step, ticks } of momentsOf(steps)) {
      setAppStatus('active');
      const call = openCall();
      call.room.onStep = (_, index) => {
        if (index === step) void passTicks(ticks).then(() => strike(call));
      };
      await Promise.all([tryCamera(call), pass(60_000)]);
      await hangUp(call.session);
      const left = leftoversOf(call);
      expect({ name, ticks, left }).toEqual({ name, ticks, left: [] });
    }
    const reports = jest.mocked(captureError).mock.calls.map(([error, meta]) => [`${error}`, meta]);
    expect(JSON.stringify(reports)).not.toContain('secret');
  });
});

test('microphone and camera come back, wherever the network breaks a second time', async () => {
  const whole = await openTalk();
  const joined = whole.room.steps.length;
  whole.room.socket?.end(1006);
  await pass(1000);
  const again = whole.room.steps.slice(joined);
  expect(again).toContain('produce');

  for (const { name, step, ticks } of momentsOf(again)) {
    const { room, session, states } = await openTalk();
    room.onStep = (_, index) => {
      if (index === joined + step) void passTicks(ticks).then(() => room.socket?.end(1006));
    };
    room.socket?.end(1006);
    await pass(10_000);
    const outcome = { name, ticks, state: states.at(-1), seen: seen(session) };
    expect(outcome).toEqual({ name, ticks, state: 'connected', seen: BOTH_TALK });
    await hangUp(session);
  }
});

test('what the user turns off while the connection is away stays off', async () => {
  const { room, session } = await openTalk();
  room.socket?.end(1006);
  await Promise.all([session.setMicrophoneEnabled(false), pass(500)]);
  setAppStatus('background');
  setAppStatus('active');
  await pass(10_000);
  expect(seen(session)[0]).toMatchObject({ audio: false, video: false });
});

test('three losses in a row without a complete return end the session', async () => {
  const { room, session, states } = await openTalk();
  const lostAt = Date.now();
  const attempts: number[] = [];
  room.onStep = (name) => {
    if (name !== 'grant') return;
    attempts.push(Date.now() - lostAt);
    throw new TypeError('offline');
  };
  room.socket?.end(1006);
  await pass(60_000);
  expect(attempts).toEqual([1000, 3000, 6000]);
  expect([states.at(-1), session.recoveryAllowed]).toEqual(['ended', false]);
});

test('a transport without a connection for 8 seconds brings all anew, an idle one nothing', async () => {
  const { room, session } = await openTalk();
  const [recv, send] = room.rtc.transports;
  recv?.change('disconnected');
  await pass(7000);
  recv?.change('connected');
  await pass(7000);
  await Promise.all([session.pausePublication(), pass()]);
  send?.change('disconnected');
  await pass(20_000);
  expect(room.sockets).toHaveLength(1);

  recv?.change('disconnected');
  await pass(7999);
  expect(room.socket?.closedWith).toBe(null);
  await pass(1);
  expect(room.socket?.closedWith).toBe(4010);
});
