/*
 * Runs the publishing side of a session against a simulated room: what the server answers or
 * forbids, which of two competing starts wins, and what comes back after a reconnect. Results are
 * read from the session's own peer, the first in the list, and from the streams and sockets the
 * room has recorded. Timers are faked, so work gets ahead only while pass lets time go by.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { cameraPermission } from '@/platform/camera/cameraPermission.node';
import { hangUpAll, openCall, openTalk, pass } from './testing/openCall';

jest.useFakeTimers();
afterEach(hangUpAll);

/** Waits for the outcome while time passes. */
async function outcomeOf(work: Promise<unknown>): Promise<string> {
  // Both handlers are attached before time moves, so a rejection on the way doesn't go unhandled
  // and comes back as its message.
  const outcome = work.then(
    () => 'done',
    (error: Error) => error.message,
  );
  await pass();
  return outcome;
}

test.each([
  ['as a text', () => 'own-1'],
  ['in a record', () => ({ id: 'own-1' })],
])('the server names what is sent %s', async (_form, answer) => {
  const { session } = await openTalk((room) => room.answers.set('produce', answer));
  expect(session.peers()[0]).toMatchObject({ audio: true, video: true });
});

test('a moderator mutes: the microphone stops, and only the camera can be sent again', async () => {
  const { room, session } = await openTalk();
  const rights = { role: 'cohost', canPublish: true, canPublishVideo: true, microphoneMuted: true };
  room.send('permissions', rights);
  expect(session.peers()[0]).toMatchObject({ audio: false, video: true });
  expect(await outcomeOf(session.setMicrophoneEnabled(true))).toBe(
    'RTC_MICROPHONE_MODERATOR_MUTED',
  );
  // Asking for the microphone alone fails, but publish drops a muted microphone from the request
  // and goes on with the camera.
  const both = { microphone: true, camera: true };
  expect(await outcomeOf(session.publish(both))).toBe('done');
  expect(session.peers()[0]).toMatchObject({ audio: false, video: true });
});

test('who may only listen can’t even look at the own camera', async () => {
  const { room, session } = await openTalk();
  const rights = { canPublish: false, canPublishVideo: false, microphoneMuted: false };
  room.send('permissions', { role: 'audience', ...rights });
  expect(session.peers()[0]).toMatchObject({ audio: false, video: false });
  expect(await outcomeOf(session.previewCamera())).toBe('RTC_PUBLICATION_FORBIDDEN');
});

test('the camera that is looked at is the one that is sent', async () => {
  const { room, session } = await openTalk();
  await outcomeOf(session.setCameraEnabled(false, 'front'));
  await outcomeOf(session.previewCamera('back'));
  const [{ streamURL } = {}] = session.peers();
  expect(session.preview).toBe(true);
  // The same number of streams afterwards, along with the same streamURL, shows that the preview
  // was taken over and no second camera opened.
  const captured = room.rtc.streams.length;
  await outcomeOf(session.setCameraEnabled(true, 'back'));
  expect(session.peers()[0]).toMatchObject({ video: true, streamURL });
  expect([session.preview, room.rtc.streams.length]).toEqual([false, captured]);
});

test('of two starts the later one counts', async () => {
  const { session } = await openTalk();
  // Off first, because a start returns early while the source still has a producer, and then
  // nothing would compete.
  await outcomeOf(session.setCameraEnabled(false, 'front'));
  const first = outcomeOf(session.setCameraEnabled(true, 'front'));
  // Begins before the first has got anywhere and raises the camera's revision, so the first fails
  // at its next check.
  const second = outcomeOf(session.setCameraEnabled(true, 'back'));
  expect([await first, await second]).toEqual(['RTC_PUBLICATION_CANCELLED', 'done']);
  expect(session.peers()[0]?.video).toBe(true);
});

test('when one of both is refused, neither is sent', async () => {
  // The microphone is started before the camera, so the refusal comes when sound is already being
  // sent and has to be taken back.
  cameraPermission.set({ status: 'denied', canAskAgain: false });
  const { session } = openCall();
  await outcomeOf(session.connect({ reservationId: 'r1' }));
  const both = { microphone: true, camera: true };
  expect(await outcomeOf(session.publish(both))).toBe('RTC_CAPTURE_PERMISSION_DENIED');
  expect(session.peers()[0]).toMatchObject({ audio: false, video: false });
  // The permission is shared by the tests of this file, so it is put back for the next ones.
  cameraPermission.set({ status: 'granted' });
});

test('a microphone that the server goes on sending is cut off by a new connection', async () => {
  const { room, session } = await openTalk();
  // The microphone is already closed on this side when the server refuses, and the refusal leads
  // to the reconnect.
  room.answers.set('producer.close', () => {
    throw new Error('refused');
  });
  await outcomeOf(session.setMicrophoneEnabled(false));
  expect(room.sockets[0]?.closedWith).toBe(4010);
  // Time for the new connection, which brings back the camera, still wanted, but not the
  // microphone.
  await pass(2000);
  expect(session.peers()[0]).toMatchObject({ audio: false, video: true });
});

test('nobody is filmed behind another app', async () => {
  const { room, session } = await openTalk();
  setAppStatus('background');
  // Counted before the attempt, to show that the camera isn't even opened for a moment.
  const captured = room.rtc.streams.length;
  expect(await outcomeOf(session.setCameraEnabled(true, 'front'))).toBe(
    'RTC_PUBLICATION_CANCELLED',
  );
  expect(room.rtc.streams).toHaveLength(captured);
  // Put back for the tests that follow.
  setAppStatus('active');
});

test('a camera that is turned round while the connection is away comes back that way', async () => {
  const { room, session } = await openTalk();
  // 1006 is the WebSocket code for a connection that broke off without a closing handshake.
  room.socket?.end(1006);
  expect(await outcomeOf(session.switchCamera('back'))).toBe('done');
  await pass(2000);
  expect(session.peers()[0]?.video).toBe(true);
  expect(room.rtc.streams.map(({ settings }) => settings)).toContainEqual(
    expect.objectContaining({ facing: 'back' }),
  );
});
