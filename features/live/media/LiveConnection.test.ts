/*
 * Tests the live connection together with broadcasting, speaking as a cohost and the device
 * switches, against a room made for testing. Most cases start something, let another thing happen
 * in the middle, and then look at the shared state: the connection's entry, the room snapshot and
 * the on-air mark. `leftovers` tells what a connection has failed to clean up. That state lives in
 * modules and not in the test, so the cases leave their room at the end.
 */
import { USER } from '@/im/rtc/media/testing/TestRoom';
import { cameraPermission } from '@/platform/camera/cameraPermission.node';
import { microphonePermission } from '@/platform/microphone/microphonePermission.node';
import {
  prepareBroadcast,
  publishPrepared,
  startCohost,
  stopBroadcast,
  stopCohost,
} from './liveBroadcast';
import { getNativeLiveMediaState } from './liveMediaState';
import { isNativeLiveOnAir } from './liveOnAir';
import { getNativeLivePeers } from './livePeers';
import { getNativeLiveRoomSnapshot, subscribeNativeLiveRoom } from './liveRoomSnapshot';
import { switchCamera, switchMicrophone } from './liveSwitches';
import { during, openLive, pass, type TestLive } from './testing/openLive';

jest.mock('@/api/log/captureError');
// Nothing that waits for a timer goes on by itself, so the tests let time run through `during` and
// `pass`.
jest.useFakeTimers();

// Both devices are allowed anew before each test.
beforeEach(() => {
  for (const permission of [cameraPermission, microphonePermission]) {
    permission.set({ status: 'granted' });
  }
});

/**
 * Counts the requests to send a track, the sign that something really goes out.
 */
const producedIn = ({ room }: TestLive) => room.countRequests('produce');

test('two that ask for a room share its connection, and another room takes its place', async () => {
  const live = openLive();
  const { connection } = live;
  // The two calls differ in their second argument and still have to end in the very same object.
  const [one, other] = await during(
    Promise.all([connection.join('a', false), connection.join('a', true)]),
  );
  expect(one).toBe(other);
  // Room 'a' isn't left first; joining 'b' has to replace it.
  await during(connection.join('b', false));
  expect(getNativeLiveRoomSnapshot()).toMatchObject({ roomId: 'b', connectionState: 'connected' });
  await during(connection.leave());
  expect(getNativeLiveRoomSnapshot()).toMatchObject({ roomId: null, connectionState: 'idle' });
  expect(getNativeLivePeers()).toEqual({ roomId: null, peers: [] });
  expect(live.leftovers()).toEqual([]);
});

test('the preview sends nothing, whatever is switched in it', async () => {
  const live = openLive();
  const { connection } = live;
  await during(prepareBroadcast(connection, 'a', {}));
  // Off and then on again, so both devices end up switched on and publishing below makes two
  // requests, one for each.
  for (const isEnabled of [false, true]) {
    await during(switchMicrophone(connection, isEnabled));
    await during(switchCamera(connection, isEnabled));
  }
  expect([producedIn(live), getNativeLiveRoomSnapshot().preview]).toEqual([0, true]);
  await during(publishPrepared(connection, 'a'));
  expect(producedIn(live)).toBe(2);
  expect(connection.hostMarker).toEqual({ roomId: 'a', userId: USER });
  await during(connection.leave());
});

test('whoever is on air counts so until they stop, also while their connection is away', async () => {
  const { connection, room } = openLive();
  room.grantChanges = { role: 'cohost' };
  await during(prepareBroadcast(connection, 'a', {}));
  expect(isNativeLiveOnAir()).toBe(false);
  await during(publishPrepared(connection, 'a'));
  // The room ends from the service's side. That drops the entry, but the on-air mark has to stay
  // until `stopBroadcast` is called.
  room.send('roomState', { state: 'ended' });
  await pass();
  expect([connection.entry, isNativeLiveOnAir()]).toEqual([null, true]);
  await during(stopBroadcast(connection, 'a'));
  expect(isNativeLiveOnAir()).toBe(false);

  await during(startCohost(connection, 'a', () => true, false, jest.fn()));
  expect(isNativeLiveOnAir()).toBe(true);
  await during(stopCohost(connection, 'a', jest.fn()));
  expect(isNativeLiveOnAir()).toBe(false);
  await during(connection.leave());
});

test('a broadcast that is stopped while it starts goes off air again', async () => {
  const live = openLive();
  const { connection } = live;
  await during(prepareBroadcast(connection, 'a', { mode: 'audio' }));
  // Not awaited, so that the stop below meets a start that is still under way.
  const published = publishPrepared(connection, 'a', 'audio');
  const stopped = stopBroadcast(connection, 'a');
  // The expected rejection is attached before time moves on; otherwise it could surface as an
  // unhandled one.
  await Promise.all([
    expect(published).rejects.toThrow('RTC_PUBLICATION_CANCELLED'),
    stopped,
    pass(1000),
  ]);
  expect(connection.hostMarker).toBeNull();
  // The session itself survives: stopping goes off air without leaving the room.
  expect(connection.entry?.session.peers()).toMatchObject([{ audio: false }]);
  await during(connection.leave());
  expect(live.leftovers()).toEqual([]);
});

test('who leaves while an older connection closes enters no room without a screen', async () => {
  const live = openLive();
  const { connection } = live;
  await during(connection.join('a', false));
  // Joining 'b' has to wait until 'a' is closed, and the leave comes within that wait. The join
  // must then fail instead of entering a room that nobody looks at.
  const entered = connection.join('b', false);
  const left = connection.leave('b');
  await Promise.all([expect(entered).rejects.toThrow('RTC_SESSION_IDENTITY_STALE'), left, pass()]);
  expect([connection.entry, live.leftovers()]).toEqual([null, []]);
});

test('two that wait for the same older room both get in, and its late leave counts for neither', async () => {
  const live = openLive();
  const { connection } = live;
  await during(connection.join('a', false));
  const both = Promise.all([connection.join('b', false), connection.join('b', false)]);
  // This leave names the older room, so it mustn't cancel the two joins that are waiting for 'b'.
  void connection.leave('a');
  const [one, other] = await during(both);
  expect([one === other, connection.entry?.roomId]).toEqual([true, 'b']);
  await during(connection.leave());
});

test('only a speaker whom the service knows goes on air', async () => {
  const live = openLive((room) => {
    // The service grants an audience role without the right to publish.
    room.grantChanges = { role: 'audience', canPublish: false, canPublishVideo: false };
  });
  const { connection, room } = live;
  await during(connection.join('a', false));
  const onAir = jest.fn();
  const refused = startCohost(connection, 'a', () => true, true, onAir);
  await Promise.all([expect(refused).rejects.toThrow('RTC_COHOST_NOT_APPROVED'), pass()]);
  // A refusal leaves the user in the room as a listener, and the callback hasn't run.
  expect([connection.entry?.roomId, onAir.mock.calls.length]).toEqual(['a', 0]);
  // The same room now grants the role, so a second attempt goes through without joining again.
  room.grantChanges = { role: 'cohost' };
  await during(startCohost(connection, 'a', () => true, true, onAir));
  expect([producedIn(live), onAir.mock.calls.length]).toEqual([1, 1]);
  await during(connection.leave());
});

test('whoever is there is known as soon as the room counts as joined', async () => {
  const { connection } = openLive((room) => {
    room.participants = [{ identity: 'host', role: 'host', mirrored: false }];
  });
  const known: string[][] = [];
  const stop = subscribeNativeLiveRoom(() => {
    const { connectionState, peers } = getNativeLiveRoomSnapshot();
    // Notes who is known at each notification with a connected state. The first entry matters: the
    // host must be there already, not arrive with a later update.
    if (connectionState === 'connected') known.push(peers.map(({ userId }) => userId));
  });
  await during(connection.join('a', false));
  stop();
  expect(known[0]).toContain('host');
  await during(connection.leave());
});

test('a camera that is refused where all are taken says why', async () => {
  const { connection } = openLive((room) => {
    // Eight cameras of other people occupy the places for video.
    room.producers = Array.from({ length: 8 }, (_, index) => {
      const name = `guest${index}`;
      return { id: name, identity: name, source: 'camera', kind: 'video' };
    });
    // The service only says 'refused'; the error that comes out has to name the full places as the
    // reason.
    room.answers.set('produce', () => {
      throw new Error('refused');
    });
  });
  await during(prepareBroadcast(connection, 'a', {}));
  const refused = publishPrepared(connection, 'a');
  await Promise.all([expect(refused).rejects.toThrow('RTC_LIVE_VIDEO_SLOTS_FULL'), pass()]);
  await during(connection.leave());
});

test('a speaker still knows who hosts the room', async () => {
  const live = openLive((room) => {
    room.grantChanges = { role: 'cohost' };
    // The one camera in the room belongs to a guest. As the host is somebody else, it mustn't
    // count as the host's picture once the user speaks.
    room.producers = [{ id: 'p', identity: 'guest', source: 'camera', kind: 'video' }];
  });
  const { connection } = live;
  await during(connection.join('a', false));
  Object.assign(connection.entry ?? {}, { hostUserId: 'host' });
  await during(startCohost(connection, 'a', () => true, true, jest.fn()));
  expect(getNativeLiveMediaState()).toMatchObject({ mode: 'audio', remoteCameraEnabled: false });
  await during(connection.leave());
});

test('who is taken off the air didn’t switch their microphone off', async () => {
  const live = openLive((room) => {
    room.grantChanges = { role: 'cohost' };
  });
  const { connection } = live;
  await during(startCohost(connection, 'a', () => true, true, jest.fn()));
  const seenOnAir: boolean[] = [];
  // Looks at the peers whenever something changes while the entry still counts as publishing. A
  // false in the list would mean that others saw a muted microphone before the speaker was off the
  // air.
  const stop = subscribeNativeLiveRoom(() => {
    if (connection.entry?.publishing) {
      seenOnAir.push(getNativeLiveRoomSnapshot().peers.some(({ audio }) => audio));
    }
  });
  await during(stopCohost(connection, 'a', jest.fn()));
  stop();
  expect(seenOnAir).not.toContain(false);
  await during(connection.leave());
});

test.each([
  ['microphone', switchMicrophone, { audio: false }],
  ['camera', switchCamera, { video: false }],
] as const)(
  'a %s that is switched off while the broadcast starts stays off',
  async (_, off, own) => {
    const live = openLive();
    const { connection, room } = live;
    await during(prepareBroadcast(connection, 'a', {}));
    // The outcome of publishing doesn't matter here, so a rejection is swallowed; what counts is
    // the device's state afterwards.
    const published = publishPrepared(connection, 'a').catch(() => {});
    // Switches the device off in the middle of the first request to send. The hook is replaced
    // before that, so a second such request doesn't switch again.
    room.onStep = async (name) => {
      if (name !== 'produce') return;
      room.onStep = () => {};
      await off(connection, false);
    };
    await Promise.all([published, pass(1000)]);
    expect(connection.entry?.session.peers()).toMatchObject([own]);
    await during(connection.leave());
  },
);

describe('whatever a room waits for, nothing of it is left', () => {
  // The ways in which a room can come to its end while something is still waiting.
  const ends: Record<string, (live: TestLive) => void> = {
    'when it is left': ({ connection }) => void connection.leave('a').catch(() => {}),
    'when another room follows': ({ connection }) =>
      void connection.join('b', false).catch(() => {}),
    'when nobody messages any more': ({ login }) => {
      // Logs the user out underneath the running connection.
      login.userId = null;
    },
  };

  // Failing is expected when the end comes halfway, so errors are swallowed and only what is left
  // behind gets judged.
  async function broadcast({ connection }: TestLive): Promise<void> {
    await prepareBroadcast(connection, 'a', {})
      .then(() => publishPrepared(connection, 'a'))
      .catch(() => {});
  }

  test.each(Object.entries(ends))('%s', async (_name, end) => {
    // An undisturbed run comes first, to learn which steps a broadcast takes. Each of them then
    // gets a fresh connection that is ended exactly there: with three steps, the broadcast runs
    // three more times and ends at step 0, 1 and 2.
    const whole = openLive();
    await during(broadcast(whole));
    await during(whole.connection.leave());
    for (const step of whole.room.steps.keys()) {
      const live = openLive();
      live.room.onStep = (_, index) => {
        if (index === step) end(live);
      };
      await during(broadcast(live), 60_000);
      // The hook is cleared so that the steps of the final leave can't trigger the end again.
      live.room.onStep = () => {};
      await during(
        live.connection.leave().catch(() => {}),
        1000,
      );
      // The step stands on both sides so that a failure names it: something left over at step 3
      // shows as [3, …] against [3].
      expect([step, ...live.leftovers()]).toEqual([step]);
    }
  });
});
