/*
 * Runs `createChatCache` on fake timers, with loaders that settle on command, to pin down how long
 * values are served and when a shared load ends. Values are written directly, then read as the
 * clock moves, the wallet session changes or the entry is invalidated. The load cases abort,
 * invalidate, delete or evict while a loader is pending, then look at its signal and at what the
 * cache kept.
 */
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { createChatCache } from './chatCache';

jest.useFakeTimers();

const STALE = { name: 'AbortError', message: 'IM chat cache request is no longer current' };

const changeSession = () =>
  updateWalletCoreSessionScope(
    { accountId: null, deviceId: null, sessionId: null, terminalStatus: null },
    true,
  );

function caller() {
  const controller = new AbortController();
  return { controller, signal: controller.signal, requireCurrent: () => undefined };
}

/** A loader that ends when told. */
function slowLoader() {
  let end: (value: string) => void = () => undefined;
  const signals: AbortSignal[] = [];
  const loader = jest.fn(({ signal }: { signal: AbortSignal }) => {
    signals.push(signal);
    return new Promise<string>((resolve) => {
      end = resolve;
    });
  });
  // The wrapper looks `end` up when it is called. Returning the variable itself would hand out the
  // empty function it holds before the loader has run.
  return { loader, signals, end: (value: string) => end(value) };
}

test('a value is fresh, then retained, then gone, and never there for another wallet session', () => {
  const cache = createChatCache<string>(1000, 5000);
  cache.write('k', 'v');
  expect(cache.read('k')).toBe('v');
  // Freshness is over at exactly 1000 ms, since `read` needs `freshUntil` to be later than now.
  // `peek` follows the other limit and stops at 5000 ms in the same way.
  jest.advanceTimersByTime(1000);
  expect([cache.read('k'), cache.peek('k')]).toEqual([undefined, 'v']);
  jest.advanceTimersByTime(4000);
  expect(cache.peek('k')).toBeUndefined();

  cache.write('k', 'v');
  const requireCurrent = cache.capture('k');
  changeSession();
  expect(cache.peek('k')).toBeUndefined();
  expect(requireCurrent).toThrow(expect.objectContaining(STALE));
});

test('an invalidation leaves the old value to be shown, or changes it and leaves it fresh', () => {
  const cache = createChatCache<string>(1000);
  const listener = jest.fn();
  cache.subscribeInvalidation(listener);
  cache.write('k', 'v');
  // An update leaves `freshUntil` alone, so 'v2' can still be read. Without one `freshUntil`
  // becomes 0, and only `peek` finds the value.
  cache.invalidate('k', (value) => `${value}2`);
  expect(cache.read('k')).toBe('v2');
  cache.invalidate('k');
  expect([cache.read('k'), cache.peek('k')]).toEqual([undefined, 'v2']);
  cache.invalidate('unknown');
  cache.clear();
  expect(listener.mock.calls).toEqual([
    ['k', false],
    ['k', false],
    ['unknown', false],
    [undefined, true],
  ]);
});

test('callers share one load, which goes on while one of them waits', async () => {
  const cache = createChatCache<string>();
  const { loader, signals, end } = slowLoader();
  const [one, other] = [caller(), caller()];
  const first = cache.load('k', one, loader);
  // `force` skips only the fresh value. The entry already has a flight, so this caller joins it
  // and the loader runs once.
  const second = cache.load('k', other, loader, { force: true });
  // Attached before the abort, so that the rejection already has a handler when it comes.
  const failed = expect(first).rejects.toMatchObject(STALE);
  await jest.advanceTimersByTimeAsync(0);
  one.controller.abort();
  await failed;
  expect(signals[0]?.aborted).toBe(false);
  end('v');
  expect(await second).toBe('v');
  expect(loader).toHaveBeenCalledTimes(1);
  expect(cache.read('k')).toBe('v');
});

test.each<
  [string, (cache: ReturnType<typeof createChatCache<string>>, own: AbortController) => void]
>([
  ['nobody waits any more', (_cache, own) => own.abort()],
  ['its entry is invalidated', (cache) => cache.invalidate('k')],
  ['its entry is deleted', (cache) => cache.delete('k')],
  [
    'a hundred newer entries push it out',
    (cache) => Array.from({ length: 100 }, (_, index) => cache.write(`${index}`, '')),
  ],
])('a load ends when %s, and what it brings late is not kept', async (_name, cancel) => {
  const cache = createChatCache<string>();
  const { loader, signals, end } = slowLoader();
  const { controller, ...scope } = caller();
  const failed = expect(cache.load('k', scope, loader)).rejects.toMatchObject(STALE);
  await jest.advanceTimersByTimeAsync(0);
  // In the last case 'k' and the keys '0' to '99' make 101 entries, one over the limit, so the
  // oldest, 'k', is removed and its flight aborted.
  cancel(cache, controller);
  await failed;
  expect(signals[0]?.aborted).toBe(true);
  end('late');
  await jest.advanceTimersByTimeAsync(0);
  expect(cache.peek('k')).toBeUndefined();
});

test('a failure reaches its callers, and the old value stays', async () => {
  const cache = createChatCache<string>(1000, 5000);
  // With `freshMs: 0` the value is stale at once, so `load` must call the loader, while `peek` may
  // show it for 5000 ms.
  cache.write('k', 'old', { freshMs: 0 });
  const load = () => cache.load('k', caller(), () => Promise.reject(new Error('offline')));
  await expect(load()).rejects.toThrow('offline');
  await expect(load()).rejects.toThrow('offline');
  expect(cache.peek('k')).toBe('old');
});
