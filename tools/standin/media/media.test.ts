/*
 * Tries the media server from outside, with phones that log in by token and a fresh standin for
 * each test. The tests follow sound from one phone to another, the limits of a token, and what
 * happens when the same person comes in twice. Answers to requests and the events a phone has
 * gathered show what the server did.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { type Standin, startStandin } from '../startStandin';
import type { MediaRights } from './MediaRoom';
import { openMediaPhone, speak } from './testing/openMediaPhone';

const SPEAKER: MediaRights = {
  role: 'participant',
  canPublish: true,
  canPublishVideo: true,
  microphoneMuted: false,
};
/**
 * Differs from the speaker in the role alone, so a refusal to send can only come from that.
 */
const HEARER: MediaRights = { ...SPEAKER, role: 'audience' };
/**
 * The stream number has to be the one that speak uses below, or the server wouldn't know whose
 * sound it is.
 */
const SENDING = { encodings: [{ ssrc: 1234 }], headerExtensions: [] };

let standin: Standin;
beforeEach(async () => {
  standin = await startStandin(0);
});
afterEach(() => standin.close());
// The handshake looks back once more, which nothing can stop and Jest takes for a leak.
afterAll(() => wait(500));

const enter = (userId: string, rights: MediaRights) =>
  openMediaPhone(standin.origin, standin.media.grant('room', userId, rights).token);

test('what one phone sends reaches the other, until it may no longer send', async () => {
  const speaker = await enter('speaker', SPEAKER);
  const send = await speaker.openTransport('send');
  const microphone = { transportId: send.id, source: 'microphone', rtpParameters: SENDING };
  const producerId = await speaker.ask('produce', microphone);

  const hearer = await enter('hearer', HEARER);
  expect(hearer.joined).toMatchObject({
    participants: [{ identity: 'speaker' }, { identity: 'hearer', role: 'audience' }],
    producers: [{ id: producerId, identity: 'speaker', source: 'microphone', kind: 'audio' }],
  });
  const receive = await hearer.openTransport('recv');
  // A refusal comes back as an answer with the error's text, so it is matched rather than caught.
  expect(await hearer.ask('produce', { ...microphone, transportId: receive.id })).toMatch(
    'allowed',
  );
  const { id } = await hearer.ask('consume', { transportId: receive.id, producerId });
  await hearer.ask('consumer.resume', { id });
  // Listens before anything is said, since a packet that comes earlier would be missed.
  const heard = new Promise((resolve) =>
    receive.dtls.onRtp.subscribe(({ header, payload }) =>
      resolve([String(header.ssrc), header.sequenceNumber, String(payload)]),
    ),
  );
  speak(send.dtls, 1234, 'Hello');
  expect(await heard).toEqual([id, 7, 'Hello']);

  const muted = { ...SPEAKER, microphoneMuted: true };
  standin.media.room('room').permit('speaker', muted);
  // Its answer isn't looked at: waiting for it gives the two events time to arrive.
  await speaker.ask('transport.restartIce', { transportId: send.id });
  expect(speaker.events.slice(-2)).toEqual([
    ['permissions', muted],
    ['producerRemoved', { id: producerId }],
  ]);
});

test('a token opens one room for one person, and renews only what it opened', async () => {
  const phone = await enter('one', SPEAKER);
  const { media, conditions } = standin;
  const other = media.grant('room', 'two', SPEAKER).token;
  expect(await phone.ask('renew', { token: other })).toMatch('another');
  const own = media.grant('room', 'one', SPEAKER).token;
  expect(await phone.ask('renew', { token: own })).toBeUndefined();
  // A token must expire later than the present moment, so moving the clock on by a whole lifetime
  // is enough to make it too old.
  conditions.setClock(Date.now() + media.life);
  expect(await phone.ask('renew', { token: own })).toMatch('too old');
});

test('whoever comes in again takes the place of the first login', async () => {
  const first = await enter('one', SPEAKER);
  const watcher = await enter('two', SPEAKER);
  const second = await enter('one', SPEAKER);
  expect(await first.closed).toBe(4003);
  standin.media.disconnect(4010);
  expect(await second.closed).toBe(4010);
  // The old login leaves before the new one joins. The watcher came after the first login, so
  // these are the first events it gets.
  expect(watcher.events.slice(0, 2)).toMatchObject([
    ['participantLeft', { identity: 'one' }],
    ['participantJoined', { identity: 'one' }],
  ]);
});
