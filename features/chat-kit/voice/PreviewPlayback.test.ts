/*
 * Checks when the playback of a recorded preview starts, restarts and pauses, using a test player
 * whose status can be set. Each test opens a new playback and closes it afterwards.
 */
import { claimNativeImPlayback, tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { type TestPlayer, testPlayers } from '@/platform/audio/audio.node';
import { PreviewPlayback } from './PreviewPlayback';

const settle = () => new Promise((resolve) => setImmediate(resolve));

let playback: PreviewPlayback;
let player: TestPlayer;
let close: () => void;
beforeEach(() => {
  setAppStatus('active');
  playback = new PreviewPlayback('file:///voice.m4a');
  close = playback.open();
  playback.allow(() => true);
  // Read after opening, as the newest player in the list is taken to be this playback's.
  player = testPlayers.at(-1) as TestPlayer;
});
afterEach(() => close());

test('a recording heard to its end begins anew', async () => {
  player.tell({ isAtEnd: true, currentTime: 7 });
  playback.toggle();
  await settle();
  expect(playback.getState()).toMatchObject({ isPlaying: true, currentTime: 0 });
});

test('a call that begins while it goes back to its start keeps it silent', async () => {
  player.tell({ isAtEnd: true });
  playback.toggle();
  // The call is over at once, yet the pending start must still be given up.
  tryAcquireNativeImMediaLease('call')?.release();
  await settle();
  expect(player.getStatus().isPlaying).toBe(false);
});

test.each([
  ['another message is played', () => claimNativeImPlayback({}, () => {})],
  ['a call begins', () => tryAcquireNativeImMediaLease('call')?.release()],
  ['the app is left', () => setAppStatus('inactive')],
  ['it is being sent', () => playback.allow(() => false)],
])('it pauses when %s', async (_name, interrupt) => {
  playback.toggle();
  await settle();
  // Without this check, a player that had not started would pass the next one.
  expect(player.getStatus().isPlaying).toBe(true);
  interrupt();
  // Nothing is awaited in between, so the pause must happen at once.
  expect(player.getStatus().isPlaying).toBe(false);
});
