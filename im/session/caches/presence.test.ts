/*
 * Checks how observations of users are ordered, hidden, aged and limited, by writing through
 * captured writers and reading back by user id or social uid.
 */
import { act, renderHook } from '@testing-library/react-native';
import {
  captureNativeImPresenceWriter,
  EMPTY_PRESENCE,
  peekNativeImPresence,
  readNativeImPresence,
} from './presence';
import { invalidateNativeImPrivateAccess } from './privateCaches';
import { useNativeImPresenceSnapshot } from './useNativeImPresenceSnapshot';

jest.useFakeTimers();
// Presence is emptied along with the private caches, so no test sees users of the one before.
beforeEach(invalidateNativeImPrivateAccess);

const isOnline = (userId?: string, socialUid?: string) =>
  readNativeImPresence(peekNativeImPresence('1:me'), { userId, socialUid });

test('the latest that was seen of a user counts, if they show it', () => {
  const write = captureNativeImPresenceWriter('1:me');
  const now = Date.now();
  write([{ otherUserId: 'a', otherSocialUid: 's', online: true }], now - 5);
  // One millisecond older than what is held for 'a', so it is ignored.
  write([{ userId: 'a', online: false }], now - 6);
  write([{ userId: 'b', online: true, onlineVisible: false }]);
  // Exactly 60,000 ms old is already over, so the writer returns before it touches the map.
  write([{ userId: 'c', online: true }], now - 60_000);
  expect([isOnline('a'), isOnline(undefined, 's'), isOnline('b'), isOnline('c')]).toEqual([
    true,
    true,
    null,
    null,
  ]);

  invalidateNativeImPrivateAccess();
  // This writer was captured before the invalidation, so its revision no longer matches and the
  // report is dropped.
  write([{ userId: 'a', online: true }]);
  expect(isOnline('a')).toBeNull();
});

test('screens see it for a minute', () => {
  const { result } = renderHook(() => useNativeImPresenceSnapshot('1:me'));
  expect(result.current).toBe(EMPTY_PRESENCE);
  act(() => captureNativeImPresenceWriter('1:me')([{ userId: 'a', online: true }]));
  act(() => jest.advanceTimersByTime(59_999));
  expect(result.current.size).toBe(1);
  act(() => jest.advanceTimersByTime(1));
  expect(result.current.size).toBe(0);
});

test('of very many users the latest thousand keys stay', () => {
  const users = Array.from({ length: 600 }, (_, index) => ({
    userId: `u${index}`,
    socialUid: `s${index}`,
    online: true,
  }));
  // 600 users with two keys each make 1200 keys. The oldest 200 go, which are those of u0 to u99.
  captureNativeImPresenceWriter('1:me')(users);
  expect(peekNativeImPresence('1:me').size).toBe(1000);
  expect([isOnline('u99', 's99'), isOnline('u100')]).toEqual([null, true]);
});
