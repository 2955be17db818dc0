/*
 * Puts a hundred calls, one for each seed, through a real `MediasoupSession` on a room whose steps
 * are slow, fail or hang. Fifteen random events hit each call: sockets that end, a network that
 * goes and returns, switches, and a stay in the background. Then the network is healed, and the
 * call must be connected again, with its switches matching what its own peer sends. A hang-up must
 * leave nothing behind. Since all chance comes from the seed, a failing call can be played again.
 */
import { MediasoupSession } from '@/im/rtc/media/mediasoupSession';
import { TestRoom, USER } from '@/im/rtc/media/testing/TestRoom';
import { getNativeImMediaLeaseKind } from '@/im/rtc/mediaLease';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { cameraPermission } from '@/platform/camera/cameraPermission.node';
import { microphonePermission } from '@/platform/microphone/microphonePermission.node';
import { pass, playCalls } from './testing/playCalls';

jest.mock('@/im/requests/capabilities', () => ({
  getImCapabilitiesSnapshot: () => ({ governanceVersion: 1, rtc: true, privateCalls: true }),
  watchImCapabilities: () => () => {},
}));

beforeEach(() => {
  jest.useFakeTimers();
  for (const permission of [cameraPermission, microphonePermission]) {
    permission.set({ status: 'granted' });
  }
});
afterEach(() => jest.useRealTimers());

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** From 0 to 1, the same row for the same seed. */
function createChance(seed: number): () => number {
  let state = seed * 7919;
  return () => {
    // Seed 1 starts at 7919 and comes to 626273788, which gives about 0.2916. Products beyond 2 **
    // 53 are rounded, but alike each time, so the row stays the same.
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
    return state / 2 ** 31;
  };
}

/** A call through a real session, on a phone and a network where anything may fail or take its time. */
async function callBadly(chance: () => number) {
  const room = new TestRoom();
  room.lifetimes = { token: 120_000, ice: 100_000 };
  room.participants = [{ identity: 'you', role: 'participant', mirrored: false }];
  const phone = playCalls(
    (_userId, isCurrent, onState) => new MediasoupSession(USER, isCurrent, onState, room.ports),
  );
  await phone.controller.start('you', 'video');
  phone.service.change({ status: 'accepted' });
  await pass(15_000);
  const network = { isDown: false, isBad: true };
  // Set after the call has had time to connect, so that its start is undisturbed.
  room.onStep = async (name) => {
    await wait(chance() * 400);
    // A network that is down stops new grants and sockets; other steps are still subject to the
    // bad network below.
    const isCut = network.isDown && ['grant', 'socket'].includes(name);
    if (isCut || (network.isBad && chance() < 0.04)) throw new TypeError('Network request failed');
    // Of the steps that did not fail, about 3 in 100 hang for 20 seconds.
    if (network.isBad && chance() < 0.03) await wait(20_000);
  };
  phone.atWait = () => {
    if (network.isDown) throw new TypeError('Network request failed');
  };
  return { phone, room, network };
}

type BadCall = Awaited<ReturnType<typeof callBadly>>;

/**
 * Picked by `Math.floor(chance() * 8)`: 0.2916 gives 2, which takes the network down and ends the
 * socket.
 */
const EVENTS: readonly ((call: BadCall) => unknown)[] = [
  ({ room }) => room.socket?.end(1006),
  ({ room }) => room.socket?.end(4003),
  ({ room, network }) => {
    network.isDown = true;
    room.socket?.end(1006);
  },
  ({ network }) => {
    network.isDown = false;
  },
  ({ phone }) => phone.actions.onToggleMicrophone(),
  ({ phone }) => phone.actions.onToggleCamera(),
  ({ phone }) => phone.actions.onSwitchCamera(),
  async ({ phone }) => {
    setAppStatus('background');
    await pass(45_000);
    // The phone's own peer comes first in the list. Without a room nothing is filmed.
    const isFilmed = phone.state().room?.peers()[0]?.video ?? false;
    expect({ isFilmed, ...phone.state() }).toMatchObject({ isFilmed: false, cameraEnabled: false });
    setAppStatus('active');
  },
];

test('whatever happens to a call, it comes back, and its switches say what is sent', async () => {
  for (let seed = 1; seed <= 100; seed += 1) {
    const chance = createChance(seed);
    const call = await callBadly(chance);
    const { phone, room, network } = call;
    for (let step = 0; step < 15; step += 1) {
      await EVENTS[Math.floor(chance() * EVENTS.length)]?.(call);
      // About half of the pauses stay below 900 ms, so that events also fall into a recovery that
      // is still running.
      await pass(chance() * (chance() < 0.5 ? 900 : 20_000));
    }
    Object.assign(network, { isDown: false, isBad: false });
    // Long enough for steps that hang and for pauses between attempts to run out before the call
    // is judged.
    await pass(150_000);
    const { microphoneEnabled: audio, cameraEnabled: video } = phone.state();
    const own = phone.state().room?.peers()[0];
    // The seed is part of the comparison so that a failure names the call to repeat.
    expect({ seed, stage: phone.stage(), ...own }).toMatchObject({
      seed,
      stage: 'connected',
      audio,
      video,
    });

    // Both run together, because the steps of hanging up wait on fake timers, which stand still
    // unless `pass` moves them.
    await Promise.all([phone.actions.onHangup(), pass(1000)]);
    phone.stop();
    const left = [...room.leftovers(), getNativeImMediaLeaseKind(), jest.getTimerCount()];
    // No leftovers of the room, no lease (null) and no timers (0).
    expect({ seed, left }).toEqual({ seed, left: [null, 0] });
  }
});
