/*
 * Plays a call in each direction, once undisturbed to collect the waits it goes through, and then
 * once more for every such wait, with one interruption striking exactly there. After each run the
 * stage, the media lease, the room's switches and the messages shown must agree with each other. A
 * last hang-up must then leave no lease, no open room and no timer. Three directions and eight
 * interruptions make 24 cases, each with as many runs as its direction has waits.
 */
import { getNativeImMediaLeaseKind } from '@/im/rtc/mediaLease';
import { announceImCallSignal } from '@/im/transport/callSignals';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { type PlayedCalls, pass, playCalls } from './testing/playCalls';

jest.mock('@/im/requests/capabilities', () => ({
  getImCapabilitiesSnapshot: () => ({ governanceVersion: 1, rtc: true, privateCalls: true }),
  watchImCapabilities: () => () => {},
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Takes the rejection of a call that an interruption broke off; the outcome is checked by stage
 * instead.
 */
const quietly = () => {};

/** The call goes its way, as far as it gets: the other one answers, and is met in the room. */
const DIRECTIONS = {
  'a call that is placed': async (phone: PlayedCalls) => {
    phone.controller.start('you', 'video').catch(quietly);
    await pass(10);
    // An interruption may have ended the call by now, and accepting it regardless would bring it
    // back to life.
    if (phone.service.status() === 'ringing') phone.service.change({ status: 'accepted' });
    await joinAndMeet(phone);
  },
  'a call that is taken': async (phone: PlayedCalls) => {
    phone.service.ring('video');
    announceImCallSignal();
    await pass(5000);
    phone.controller.accept().catch(quietly);
    await joinAndMeet(phone);
  },
  'a call that was lost': async (phone: PlayedCalls) => {
    await DIRECTIONS['a call that is placed'](phone);
    // Without a connected call there may be no room to lose.
    if (phone.stage() === 'connected') phone.room().lose();
    await joinAndMeet(phone);
  },
};

async function joinAndMeet(phone: PlayedCalls): Promise<void> {
  // Four rounds make 60 seconds. The newest room is met each time, so a room that replaced a lost
  // one gets its other participant too.
  for (let poll = 0; poll < 4; poll += 1) {
    await pass(15_000);
    if (phone.service.status() === 'accepted') phone.rooms.at(-1)?.meet();
  }
}

const INTERRUPTIONS = {
  'another account is chosen': (phone: PlayedCalls) => phone.signIn('somebody-else'),
  'the session is renewed': (phone: PlayedCalls) => phone.signIn('me'),
  'the user hangs up': (phone: PlayedCalls) => void phone.actions.onHangup(),
  'the other one hangs up': (phone: PlayedCalls) => {
    phone.service.change({ status: 'ended' });
    announceImCallSignal();
  },
  'another call rings': (phone: PlayedCalls) => {
    phone.service.ring('audio', 'call-2');
    announceImCallSignal();
  },
  'the user looks at another app': () => {
    setAppStatus('background');
    setAppStatus('active');
  },
  'the room is lost': (phone: PlayedCalls) => phone.rooms.at(-1)?.lose(),
  'the answer is lost': () => {
    // Thrown out of `atWait`, this becomes the failure of the very request that was waiting.
    throw new TypeError('Network request failed');
  },
};

/** Without these answers a call goes on. */
const DISPENSABLE = /^(incoming|state|accept|connect|publish|heartbeat|route|output)/;

/**
 * After these the call must still be connected, at whichever wait they came.
 */
const GOES_ON = new Set([
  'another call rings',
  'the user looks at another app',
  'the room is lost',
]);

const CASES = Object.keys(DIRECTIONS).flatMap((direction) =>
  Object.keys(INTERRUPTIONS).map((interruption) => [direction, interruption] as const),
) as [keyof typeof DIRECTIONS, keyof typeof INTERRUPTIONS][];

test.each(CASES)('%s leaves nothing behind when %s, at whatever wait', async (direction, name) => {
  const undisturbed = playCalls();
  await DIRECTIONS[direction](undisturbed);
  expect(undisturbed.stage()).toBe('connected');
  // Copied before `end`, so that the waits of the closing hang-up are not among the points to
  // interrupt.
  const waits = [...undisturbed.waits];
  await end(undisturbed);

  for (const [at, wait] of waits.entries()) {
    const phone = playCalls();
    let hadCall = false;
    phone.atWait = (_name, index) => {
      if (index !== at) return;
      // Noted before the interruption acts: at an early wait there may be no call yet, and a
      // hang-up then has nothing to end.
      hadCall = phone.stage() !== 'none';
      INTERRUPTIONS[name](phone);
    };
    await DIRECTIONS[direction](phone);
    // As long as a poll may take to notice.
    await pass(20_000);
    // `at` and `wait` go into each comparison so that a failure names the point at which it
    // happened.
    const outcome = { at, wait, stage: phone.stage() };
    if (name === 'the answer is lost' && DISPENSABLE.test(wait)) {
      expect(outcome).toEqual({ at, wait, stage: 'connected' });
    }
    if (GOES_ON.has(name)) expect(outcome).toEqual({ at, wait, stage: 'connected' });
    if (outcome.stage === 'connected') {
      const { microphoneEnabled: microphone, cameraEnabled: camera } = phone.state();
      expect({ ...outcome, isLost: phone.room().isLost }).toEqual({ ...outcome, isLost: false });
      // What the switches show must be what the room really sends.
      expect(phone.room()).toMatchObject({ microphone, camera });
    }
    if (hadCall && name.endsWith('hangs up')) expect(outcome).toEqual({ at, wait, stage: 'none' });
    // The lease is held exactly as long as there is a call.
    const lease = outcome.stage === 'none' ? null : 'call';
    expect({ ...outcome, lease: getNativeImMediaLeaseKind() }).toEqual({ ...outcome, lease });
    // No message may be shown twice; a renewed session is exempt.
    if (name !== 'the session is renewed') expect(phone.shown).toEqual([...new Set(phone.shown)]);

    await end(phone);
    const isClosed = phone.rooms.every((room) => room.isClosed);
    const left = { lease: getNativeImMediaLeaseKind(), isClosed, timers: jest.getTimerCount() };
    expect({ at, wait, ...left }).toEqual({ at, wait, lease: null, isClosed: true, timers: 0 });
  }
});

async function end(phone: PlayedCalls): Promise<void> {
  // The chosen wait may not have come yet, and must not disturb the cleaning up.
  phone.atWait = () => undefined;
  await phone.actions.onHangup();
  phone.stop();
  await pass(0);
}
