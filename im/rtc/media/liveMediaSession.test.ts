import { LiveMediaSession } from './liveMediaSession';
import { pass } from './testing/openCall';
import { TestRoom, USER } from './testing/TestRoom';

jest.useFakeTimers();

function openLive(room = new TestRoom()) {
  const states: string[] = [];
  const session = new LiveMediaSession(
    USER,
    () => true,
    (state) => states.push(state),
    room.ports,
  );
  return { room, session, states };
}

test('a live room is entered, heard through the loudspeaker, and left without a trace', async () => {
  const { room, session, states } = openLive();
  expect([session.peers(), session.recoveryAllowed]).toEqual([[], true]);
  await Promise.all([session.connect({ roomId: 'room' }), pass()]);
  await Promise.all([session.setMicrophoneEnabled(true), pass()]);
  expect(session.peers()).toMatchObject([{ local: true, audio: true }]);
  expect(room.sound).toBe('speaker');
  expect(room.rtc.streams[0]?.settings).toMatchObject({ automaticGainControl: false });
  await Promise.all([session.disconnect(), pass()]);
  expect(states).toEqual(['connecting', 'connecting', 'connected', 'ended']);
  expect(room.leftovers()).toEqual([]);
  await expect(session.retryVideo()).rejects.toThrow('RTC_SESSION_IDENTITY_STALE');
});

test("another room's grant opens nothing", async () => {
  const { room, session } = openLive();
  room.grantChanges = { roomId: 'other' };
  const entered = session.connect({ roomId: 'room' });
  await expect(entered).rejects.toThrow('RTC_SESSION_IDENTITY_MISMATCH');
  expect(room.sockets).toEqual([]);
});

test('who leaves while the grant is under way enters nothing', async () => {
  const { room, session } = openLive();
  const entered = session.connect({ roomId: 'room' });
  await Promise.all([expect(entered).rejects.toThrow(), session.disconnect()]);
  expect(room.sockets).toEqual([]);
});
