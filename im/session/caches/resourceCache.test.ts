/*
 * Tests the cache on its own, with faked time for the lifetimes and small loaders for the races. A
 * change of user is played by setting another request identity. Turns of the promise queue matter
 * in the second test, because a load begins one turn after it is asked for.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { NativeImResourceCache } from './resourceCache';

jest.useFakeTimers();

const signIn = (uid: string) => setImRequestIdentity(uid, getWalletCoreSessionScope());
beforeEach(() => signIn('me'));

test('a value is fresh, then kept for half an hour, and gone for the next user', () => {
  const cache = new NativeImResourceCache<string>(1000);
  cache.write('k', 'v');
  expect(cache.read('k')).toBe('v');
  jest.advanceTimersByTime(1000);
  // At exactly 1000 ms the value is no longer fresh, because `read` wants the limit to lie after
  // now.
  expect([cache.read('k'), cache.peek('k')]).toEqual([undefined, 'v']);
  // The half hour counts from the end of freshness, so the value goes at 1,801,000 ms after the
  // write.
  jest.advanceTimersByTime(1_800_000);
  expect(cache.peek('k')).toBeUndefined();

  cache.write('k', 'v');
  signIn('you');
  expect(cache.peek('k')).toBeUndefined();
});

test('callers share a load, and what is written or changes meanwhile wins over it', async () => {
  const cache = new NativeImResourceCache<string | null>();
  const loader = jest.fn(async () => null);
  // The second caller sets `force`, but a load under way is joined all the same, hence one call of
  // the loader.
  expect(await Promise.all([cache.load('k', loader), cache.load('k', loader, true)])).toEqual([
    null,
    null,
  ]);
  expect(await cache.load('k', loader)).toBeNull();
  expect(loader).toHaveBeenCalledTimes(1);

  const slow = async () => {
    await Promise.resolve();
    return 'late';
  };
  const overtaken = cache.load('k', slow, true);
  // Lets the loader begin, so that the write falls into the middle of the load. The write puts a
  // new entry in place, and the load finds that its own is gone.
  await Promise.resolve();
  cache.write('k', 'written');
  expect(await overtaken).toBeUndefined();
  expect(cache.read('k')).toBe('written');

  const stale = cache.load('other', slow);
  await Promise.resolve();
  signIn('you');
  expect([await stale, cache.peek('other')]).toEqual([undefined, undefined]);
});

test('a failure reaches its callers, and nothing is loaded for five seconds unless it must be', async () => {
  const cache = new NativeImResourceCache<string>();
  await expect(cache.load('k', () => Promise.reject(new Error('offline')))).rejects.toThrow();
  const loader = async () => 'v';
  expect(await cache.load('k', loader)).toBeUndefined();
  jest.advanceTimersByTime(5000);
  expect(await cache.load('k', loader)).toBe('v');
  // The value loaded just before is still fresh, and `force` passes over it.
  expect(await cache.load('k', async () => 'new', true)).toBe('new');
});

test('the key that was written first makes room', () => {
  const cache = new NativeImResourceCache<number>(1000, 2);
  const changes = jest.fn();
  cache.subscribe(changes);
  // Writing `a` again moves it to the end, so with room for two it is `b` that goes when `c`
  // comes. The four writes signal once each; making room adds no signal.
  for (const [index, key] of ['a', 'b', 'a', 'c'].entries()) cache.write(key, index);
  expect(['a', 'b', 'c'].map((key) => cache.peek(key))).toEqual([2, undefined, 3]);
  expect(changes).toHaveBeenCalledTimes(4);
});
