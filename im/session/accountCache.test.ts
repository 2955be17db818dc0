/*
 * Checks the account cache with a real store and writer over the test record store. start() builds
 * a fresh set of the three, while the records stay until the next test, so a second start() acts
 * as a restart of the app. turnOver() changes the account in the order that the cache needs:
 * close, empty the store, open, wait.
 */
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { recordStore } from '@/platform/record-store/recordStore';
import { resetRecordStore } from '@/platform/record-store/recordStore.node';
import type { ImAccountScope } from '../storage/snapshot/types';
import { createNativeImAccountCache } from './accountCache';
import { startNativeImAccount } from './accountLifecycle';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';

beforeEach(resetRecordStore);
afterEach(() => jest.restoreAllMocks());

const draft = unsentMessage({
  id: 'draft',
  pendingTransport: { clientMessageId: 'c', objectName: 'RC:TxtMsg', content: {} },
});
const chats = new Map([['private:you', [receivedMessage(), draft]]]);

/** The store of an app that has just started. */
function start() {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const cache = createNativeImAccountCache(store, writer);
  const turnOver = (scope: ImAccountScope | undefined) => {
    // Has to come first: once the store is emptied, there would be nothing left to save.
    cache.close();
    startNativeImAccount(writer, 'ready', scope);
    cache.open(scope);
    return cache.whenFilled();
  };
  const readIds = () => [...store.getSnapshot().messages.values()].flat().map(({ id }) => id);
  return { store, writer, cache, turnOver, readIds };
}

test('an unsent message outlasts each turnover and a restart, and another account has its own', async () => {
  const first = start();
  await first.turnOver({ address: '0x1' });
  first.writer.setMessages(chats);
  // Not awaited yet, so that the next line sees the emptied store before it is filled again.
  const filling = first.turnOver({ address: '0x1' });
  expect([first.readIds(), first.store.getSnapshot().cacheHydrated]).toEqual([[], false]);
  await filling;
  expect(first.readIds()).toEqual(['m1', 'draft']);
  await first.turnOver({ address: '0x2' });
  expect(first.readIds()).toEqual([]);
  first.cache.close();

  const second = start();
  await second.turnOver({ address: '0x1' });
  expect(second.readIds()).toEqual(['m1', 'draft']);
});

test('a store that cannot be read is not written over, and read again when asked', async () => {
  const disk = jest.spyOn(recordStore, 'get').mockRejectedValue(new Error('DISK_UNREADABLE'));
  const set = jest.spyOn(recordStore, 'set');
  const { writer, cache, store, turnOver } = start();
  await expect(turnOver({ address: '0x1' })).rejects.toThrow('DISK_UNREADABLE');
  // Changes the store after the failed read. It still isn't marked as hydrated, so the change must
  // not reach the disk.
  writer.setMessages(chats);
  expect(store.getSnapshot().cacheHydrated).toBe(false);
  expect(set).not.toHaveBeenCalled();

  disk.mockRestore();
  // The failed read was forgotten, so this call reads anew instead of giving the old error again.
  await cache.whenFilled();
  expect(store.getSnapshot().cacheHydrated).toBe(true);
  cache.close();
});
