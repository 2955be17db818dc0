/*
 * Checks the chat viewport memory against the record store: its keys, its delayed writes and its
 * loading in one batch. The two helpers reach the stored text directly, so what is persisted can
 * be told from what is held in memory. The module's maps outlive a test, so each test uses chat
 * keys of its own.
 */
import { recordStore } from '@/platform/record-store/recordStore';
import {
  clearNativeImChatViewportMemory,
  hydrateNativeImChatViewportMemory,
  nativeImChatViewportMemoryKey,
  prewarmNativeImChatViewportMemories,
  readNativeImChatViewportMemory,
  rememberNativeImChatViewportPosition,
} from './viewportMemory';

const stored = (key: string) => recordStore.get(`@native_im_viewport:${key}`);
const store = (key: string, text: string) => recordStore.set(`@native_im_viewport:${key}`, text);

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  [{ userId: 'u', kind: 'group', targetId: 'g', topicId: 'general' }, 'u:group:g:general'],
  [{ kind: 'private', targetId: 'p' }, ':private:p'],
] as const)('%j has a key of its own', (place, key) => {
  expect(nativeImChatViewportMemoryKey(place)).toBe(key);
});

test('a burst of changes is written once it rests, and a clear at once', async () => {
  const set = jest.spyOn(recordStore, 'set');
  rememberNativeImChatViewportPosition('burst', 'a', 5, 'z');
  jest.advanceTimersByTime(150);
  rememberNativeImChatViewportPosition('burst', 'b', -1);
  // The second change restarted the 200 ms wait at 150, so nothing is written at 349 and the write
  // comes at 350.
  jest.advanceTimersByTime(199);
  expect(set).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  // The offset of -1 is dropped as not above 0, while "z" is carried over because the second
  // change named no last seen message.
  expect(await stored('burst')).toBe('{"anchorMessageId":"b","lastSeenMessageId":"z"}');

  rememberNativeImChatViewportPosition('burst', 'b');
  jest.advanceTimersByTime(1000);
  expect(set).toHaveBeenCalledTimes(1);

  clearNativeImChatViewportMemory('burst');
  expect(await stored('burst')).toBeNull();
  expect(readNativeImChatViewportMemory('burst')).toEqual({});
});

test('chats are read once and together; a change made meanwhile wins, and rubbish is nothing', async () => {
  await store('one', '{"anchorMessageId":"a","anchorOffset":7,"more":1}');
  await store('two', '{"anchorMessageId":"old"}');
  await store('bad', '{"anchorOffset":7,"lastSeenMessageId":3');
  await store('odd', '{"anchorOffset":7,"lastSeenMessageId":"s"}');
  const getMany = jest.spyOn(recordStore, 'getMany');
  const prewarmed = prewarmNativeImChatViewportMemories(['one', 'two', 'bad', 'odd', '']);
  // Made before the load has answered, so the load must leave this entry alone.
  rememberNativeImChatViewportPosition('two', 'new');
  expect(readNativeImChatViewportMemory('one')).toBeUndefined();
  expect(await hydrateNativeImChatViewportMemory('one')).toEqual({
    anchorMessageId: 'a',
    anchorOffset: 7,
  });
  await prewarmed;
  expect(readNativeImChatViewportMemory('two')).toEqual({ anchorMessageId: 'new' });
  expect(readNativeImChatViewportMemory('bad')).toEqual({});
  expect(readNativeImChatViewportMemory('odd')).toEqual({ lastSeenMessageId: 's' });
  // Hydrating "one" joined the batch that was already running instead of asking again.
  expect(getMany).toHaveBeenCalledTimes(1);

  getMany.mockRejectedValueOnce(new Error('UNREADABLE'));
  expect(await hydrateNativeImChatViewportMemory('failing')).toEqual({});
});
