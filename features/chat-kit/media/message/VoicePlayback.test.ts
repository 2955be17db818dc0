/*
 * Drives VoicePlayback with the node versions of audio and app state, which let a test look at the
 * players made and change the app's status. A voice is opened with a resource that hands its
 * address straight back, toggled as a press would do, and judged by its state and its player. The
 * interruptions come from outside the voice, without a second press.
 */
import { tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { testPlayers } from '@/platform/audio/audio.node';
import type { NativeImMediaResource } from '../useNativeImMediaResource';
import { type VoiceInput, VoicePlayback } from './VoicePlayback';

const settle = () => new Promise((resolve) => setImmediate(resolve));

function open(changes: Partial<VoiceInput['resource']> = {}) {
  // Fetches nothing: the action gets the source address itself and is told that it is still
  // wanted.
  const run: NativeImMediaResource['run'] = async (action, uri = '') => {
    await action({ uri, mimeType: '', release: () => {} }, () => true);
    return true;
  };
  const voice = new VoicePlayback();
  voice.connect({
    resource: { active: true, isCurrent: () => true, run, ...changes },
    resolveSource: async () => 'file:///voice.m4a',
  });
  return voice;
}

beforeEach(() => {
  // The list is shared by the tests and emptied in place; otherwise `[player]` would pick one from
  // an earlier test.
  testPlayers.length = 0;
  // One case below leaves the app inactive, and then the next test's voice would refuse to play.
  setAppStatus('active');
});

test('the first press fetches and plays, the next pauses; a new start begins anew at the end', async () => {
  const voice = open();
  voice.toggle();
  await settle();
  const [player] = testPlayers;
  expect([player?.uri, voice.getState().isPlaying]).toEqual(['file:///voice.m4a', true]);
  voice.toggle();
  expect(voice.getState().isPlaying).toBe(false);
  // Puts the player at its end, so that the next press has to seek back to 0 before it plays.
  player?.tell({ isAtEnd: true, currentTime: 9 });
  voice.toggle();
  await settle();
  expect(player?.getStatus()).toMatchObject({ isPlaying: true, currentTime: 0 });
  voice.disconnect();
  expect(player?.isReleased).toBe(true);
});

test.each([
  ['another message is played', () => open().toggle()],
  ['a recording begins', () => tryAcquireNativeImMediaLease('recording')?.release()],
  ['the app is left', () => setAppStatus('inactive')],
])('it pauses when %s', async (_name, interrupt) => {
  const voice = open();
  voice.toggle();
  await settle();
  // Nobody presses this voice again: its pause has to come through the playback claim or the app's
  // status.
  interrupt();
  await settle();
  expect(voice.getState()).toEqual({ isPlaying: false, failure: null });
});

test('a player that breaks leaves its error with the message', async () => {
  const voice = open();
  voice.toggle();
  await settle();
  const [player] = testPlayers;
  // A real pause returns nothing, hence the cast. The rejection shows that what the player returns
  // is waited for and its error caught.
  if (player) player.pause = () => Promise.reject(new Error('gone')) as unknown as undefined;
  voice.toggle();
  await settle();
  expect(voice.getState().failure?.code).toBe('APP-MEDIA-001');
});
