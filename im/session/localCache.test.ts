/*
 * Drives the delayed snapshot writer and the reader with a mocked save, fake timers and an app
 * status set by hand. The write tests share one `save` mock, and its recorded calls are turned
 * into lists of message ids, so they can check how many saves ran and also which state went into
 * them. The read test hands in its own read and repair.
 */
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { setAppStatus } from '@/platform/app-state/appState.node';
import type { NativeImMessage } from '../model/nativeImMessage';
import { ImCacheDamage } from '../storage/snapshot/cacheDamage';
import type { NativeImCacheSnapshot } from '../storage/snapshot/types';
import { createLocalCache, readLocalCache } from './localCache';

const scope = { accountId: 'a', address: '0x1' };
const save = jest.fn(async (_scope: unknown, _snapshot: NativeImCacheSnapshot) => undefined);
const retry = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => {
  jest.useRealTimers();
  // The status belongs to the module and outlives a test. Left at background, it would make later
  // updates save at once.
  setAppStatus('active');
});

const values = (...messages: NativeImMessage[]) => ({
  conversations: [],
  messages: new Map([['private:you', messages]]),
  groups: [],
  privateConversations: [],
  profiles: new Map(),
});
const savedIds = () =>
  save.mock.calls.map(([, snapshot]) =>
    snapshot.messages.get('private:you')?.map((message) => message.id),
  );

test('ten changes make one save, with the state of the last, a while after the first', () => {
  const cache = createLocalCache({ save, retry });
  for (let id = 0; id < 10; id++) {
    cache.update(scope, values(receivedMessage({ id: `m${id}` })));
    jest.advanceTimersByTime(100);
  }
  // The first update set the 1500 ms timer and the others left it running. The loop took 1000 ms,
  // so 499 more end at 1499, one short of the save.
  jest.advanceTimersByTime(499);
  expect(save).not.toHaveBeenCalled();
  jest.advanceTimersByTime(5000);
  expect(savedIds()).toEqual([['m9']]);
});

test('what waits to be sent, or no longer does, is saved at once', () => {
  const cache = createLocalCache({ save, retry });
  const draft = unsentMessage({ id: 'd' });
  cache.update(scope, values(draft));
  // The draft is the same object as before, so this update only starts the timer.
  cache.update(scope, values(draft, receivedMessage()));
  expect(savedIds()).toEqual([['d']]);
  // A copy with the same id counts as a change, since pending messages are compared by identity.
  // This save also clears the running timer.
  cache.update(scope, values({ ...draft, delivery: 'failed' }));
  // The chat itself is gone here. Keys of the previous map are compared too, so its failed message
  // is seen to leave.
  cache.update(scope, { ...values(), messages: new Map() });
  expect(save).toHaveBeenCalledTimes(3);
  jest.advanceTimersByTime(5000);
  expect(save).toHaveBeenCalledTimes(3);
});

test('leaving the app or the account saves at once, and failed saves run again', () => {
  const cache = createLocalCache({ save, retry });
  const unwatch = cache.watch(scope);
  cache.update(scope, values(receivedMessage({ id: 'a' })));
  setAppStatus('background');
  expect(savedIds()).toEqual([['a']]);
  // No timer is started in the background: the update goes straight to a save.
  cache.update(scope, values(receivedMessage({ id: 'b' })));
  setAppStatus('active');
  expect(retry).toHaveBeenCalledTimes(2);
  cache.update(scope, values(receivedMessage({ id: 'c' })));
  // 'c' was still waiting for its timer; ending the watch writes it.
  unwatch();
  expect(savedIds()).toEqual([['a'], ['b'], ['c']]);
});

test('after damage the rest is taken; a store that fails stays a failure', async () => {
  const repair = jest.fn().mockResolvedValue('the rest');
  const read = jest.fn().mockRejectedValueOnce(new ImCacheDamage('Missing IM cache index'));
  expect(await readLocalCache({ read, repair }, scope)).toBe('the rest');
  read.mockRejectedValueOnce(new Error('DISK_UNREADABLE'));
  await expect(readLocalCache({ read, repair }, scope)).rejects.toThrow('DISK_UNREADABLE');
  expect(repair).toHaveBeenCalledTimes(1);
});
