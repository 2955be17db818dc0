/*
 * Checks the image memory: one record per address, dropping old records when full, forgetting
 * failures after a time, and loading ahead without repeats. The tests share the module's state, so
 * each uses addresses of its own.
 */
import { Image } from 'expo-image';
import { advanceClock } from '@/platform/clock/clock.node';
import {
  getCachedImageSource,
  isImageUriFailed,
  markImageUriFailed,
  prefetchUniqueImageUris,
} from './cachedImages';

const numbered = (count: number) =>
  Array.from({ length: count }, (_, index) => `https://${index}.example/`);

test('an address has one record, however often it is asked for', () => {
  const source = getCachedImageSource(' https://a.example/1.png ');
  expect(source).toEqual({ uri: 'https://a.example/1.png', cacheKey: 'https://a.example/1.png' });
  // `toBe` asks for the very same object; an equal copy would not do.
  expect(getCachedImageSource('https://a.example/1.png')).toBe(source);
  expect(getCachedImageSource('  ')).toBeUndefined();
});

test('a full memory drops its older half and keeps the newer one', () => {
  const uris = numbered(512);
  const sources = uris.map(getCachedImageSource);
  // The record from the first test counts too, so the limit of 512 is already met while the last
  // numbered address is added. The 256 oldest go then, number 0 among them, and number 500 stays.
  // Run alone, this test reaches the limit here instead.
  getCachedImageSource('https://one-more.example/');
  expect(getCachedImageSource(uris[500])).toBe(sources[500]);
  expect(getCachedImageSource(uris[0])).not.toBe(sources[0]);
});

test('a picture that failed is tried again after three minutes', () => {
  markImageUriFailed(' https://a.example/2.png');
  advanceClock(179_000);
  expect(isImageUriFailed('https://a.example/2.png')).toBe(true);
  // Exactly 180 seconds have passed now, and a failure counts only while less than that has gone
  // by.
  advanceClock(1000);
  expect(isImageUriFailed('https://a.example/2.png')).toBe(false);
});

test('pictures are loaded ahead once, and again when that failed', async () => {
  const prefetch = jest.spyOn(Image, 'prefetch').mockResolvedValue(true);
  const uri = 'https://a.example/3.png';
  // One of the five entries is left: the second is the same address once trimmed, two are empty,
  // and the last isn't http or https.
  prefetchUniqueImageUris([uri, ` ${uri}`, '', undefined, 'file:///secret']);
  prefetchUniqueImageUris([uri]);
  expect(prefetch.mock.calls).toEqual([[[uri], 'memory-disk']]);

  prefetch.mockResolvedValue(false);
  const other = 'https://a.example/4.png';
  prefetchUniqueImageUris([other]);
  // The failed result passes through a `catch` and then an `await` before the address is
  // forgotten, which takes two turns of the microtask queue.
  await Promise.resolve();
  await Promise.resolve();
  prefetchUniqueImageUris([other]);
  // One call for the first address and two for the other.
  expect(prefetch).toHaveBeenCalledTimes(3);
});
