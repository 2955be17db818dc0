/*
 * Tests receiving against a simulated room: retries after a failed subscription, the track limit,
 * events that overtake the answer to "join", and muting. Each test opens a call, changes the
 * room's answers or its producers beforehand where needed, and lets faked time pass before it
 * looks at requests and peers.
 */
import { FRIEND_CAMERA, FRIEND_VOICE, hangUpAll, openTalk, pass } from './testing/openCall';
import type { TestRoom } from './testing/TestRoom';

jest.useFakeTimers();
afterEach(hangUpAll);

const crowd = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: `crowd-${index}`,
    identity: `user-${index}`,
    source: 'microphone',
    kind: 'audio',
  }));

test('a camera that can’t be had is tried four times, and anew when somebody asks', async () => {
  // Every answer claims to be audio, so the camera's consumer is refused for its kind while the
  // voice's passes.
  const { room, session } = await openTalk(({ answers }) => {
    answers.set('consume', ({ id, data }) => ({
      id: `consumer-${id}`,
      producerId: data.producerId,
      kind: 'audio',
    }));
  });
  const ofCamera = () => room.requests.filter(({ data }) => data.producerId === 'p1').length;
  await pass(60_000);
  // One first try and three more after 500, 1000 and 2000 ms: all are over well within the minute.
  expect(ofCamera()).toBe(4);
  expect(session.peers()[1]).toMatchObject({ videoSubscriptionFailed: true, audio: true });
  // The server doesn't go on sending what nobody takes.
  expect(room.countRequests('consumer.close')).toBe(4);

  // Without the prepared answer the next try can succeed; asking for the peer drops the count of
  // failures first.
  room.answers.clear();
  await Promise.all([session.ensurePeer('u2', 'video'), pass()]);
  expect(session.peers()[1]).toMatchObject({ videoSubscriptionFailed: false });
  expect(session.peers()[1]?.streamURL).toBeDefined();
});

test('a call receives 24 tracks at most', async () => {
  const { room } = await openTalk((prepared) => {
    prepared.producers = crowd(30);
  });
  await pass(10_000);
  // Those under way count as well, so 24 of the 30 offered are requested and six never are.
  expect(room.countRequests('consume')).toBe(24);
});

test('who has gone while the room was entered does not come back by its answer', async () => {
  const { session } = await openTalk((room: TestRoom) => {
    room.answers.set('join', () => {
      // These events go out before the answer is returned, while "join" is still waiting.
      room.send('participantLeft', { identity: 'u2' });
      room.send('producerRemoved', { id: 'p1' });
      room.send('producerRemoved', { id: 'p2' });
      const { producers, participants } = room;
      return { producers, participants, mirrors: {}, rtpCapabilities: {} };
    });
  });
  expect(session.peers()).toHaveLength(1);
});

test('muted playback silences also who begins to speak later', async () => {
  const { room, session } = await openTalk((prepared) => {
    prepared.producers = [FRIEND_CAMERA];
  });
  session.setPlaybackMuted(true);
  room.producers.push(FRIEND_VOICE);
  room.send('producerAdded', FRIEND_VOICE);
  await pass();
  // The newest stream is the voice's, which began after the mute was set.
  const voice = room.rtc.streams.at(-1);
  expect(voice?.track.enabled).toBe(false);
  session.setPlaybackMuted(false);
  expect(voice?.track.enabled).toBe(true);
});
