/*
 * Drives FilmPlayer with the node video player, whose loading is finished by hand. The cases
 * follow a film from the choice of its address to playing and release, then through failure and
 * retry, a call that takes the media lease, and an unload for a download.
 */
import { tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { getTestVideo } from '@/platform/video/video.node';
import { type FilmInput, FilmPlayer } from './FilmPlayer';

/**
 * setImmediate fires after the pending promise callbacks, so by then load has found its source and
 * opened the video.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));
const isCurrent = () => true;

async function open(input: Omit<FilmInput, 'isCurrent'>) {
  const film = new FilmPlayer();
  film.connect({ ...input, isCurrent });
  await settle();
  return film;
}

test.each([
  [{ uri: 'https://a/film.mp4' }, 'https://a/film.mp4'],
  [{ uri: 'https://a/film.mp4', localUri: 'file:///film.mp4' }, 'file:///film.mp4'],
  [
    { uri: 'x', resolveSources: async () => ({ preview: 'https://a/small.mp4' }) },
    'https://a/small.mp4',
  ],
  [
    { uri: 'x', localUri: 'file:///film.mp4', resolveSources: async () => ({}) },
    'file:///film.mp4',
  ],
])('%j plays %s as soon as it has loaded', async (input, expected) => {
  const film = await open(input);
  const video = getTestVideo();
  expect([video.url, video.playing]).toEqual([expected, false]);
  video.finishLoading(9);
  expect(video.playing).toBe(true);
  film.disconnect();
  expect(video.isReleased).toBe(true);
});

// The function reads the variable anew at every call, so the second load finds the address that
// the first one lacked.
test('a film of which only the name is known fails, and can be tried again', async () => {
  let preview: string | undefined;
  const film = await open({ uri: 'im-media:abc', resolveSources: async () => ({ preview }) });
  expect(film.getState().hasFailed).toBe(true);
  preview = 'https://a/small.mp4';
  await film.load();
  expect([film.getState().hasFailed, getTestVideo().url]).toEqual([false, preview]);
});

test('it gives way to a call, and never starts during one', async () => {
  await open({ uri: 'https://a/film.mp4' });
  const video = getTestVideo();
  video.finishLoading(9);
  const call = tryAcquireNativeImMediaLease('call');
  expect(video.playing).toBe(false);
  // Starting the player directly, past FilmPlayer, shows that the rule hangs on the player's
  // playing event and not on load.
  video.play();
  expect(video.playing).toBe(false);
  call?.release();
});

test('while a download has its place, nothing starts by itself', async () => {
  const film = await open({ uri: 'https://a/film.mp4' });
  const video = getTestVideo();
  await film.unload();
  // Loading that ends after the unload must not start the film, because the load it belonged to no
  // longer counts.
  video.finishLoading(9);
  expect([film.getState().status, video.playing]).toEqual(['idle', false]);
});
