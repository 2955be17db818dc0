/*
 * Drives the contact caches against a test backend, to check what a friends page adds to presence,
 * when a page is refused and how counts are derived.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { nativeImContactCounts, nativeImContactFriends } from './contacts';
import { peekNativeImPresence, readNativeImPresence } from './presence';

const backend = startBackend();
const SCOPE = { requireCurrent: () => undefined };
const PATH = '/wallet-app/v2/im/social';

test('friends tell who is online, and a page without progress fails', async () => {
  setImRequestIdentity('s1', await ensureWalletCoreSessionScope());
  const friends = `${PATH}/friends?limit=30&offset=0`;
  backend.on(friends, () => success({ users: [{ userId: 'you', online: true }], totalCount: 1 }));
  await nativeImContactFriends.load('1:me', SCOPE);
  // Nothing here writes presence directly: loading the friends page reported its users under the
  // same key.
  expect(readNativeImPresence(peekNativeImPresence('1:me'), { userId: 'you' })).toBe(true);

  backend.on(friends, () => success({ users: [], totalCount: 9, hasMore: true }));
  // The page just loaded is still fresh, so without `true` no request would be made and nothing
  // could fail.
  await expect(nativeImContactFriends.load('1:me', SCOPE, true)).rejects.toThrow('no progress');
  // The failed load left the earlier page, with its total of 1, in place.
  expect(nativeImContactFriends.peek('1:me')?.totalCount).toBe(1);
});

test('a count is never less than what is listed', async () => {
  setImRequestIdentity('s1', await ensureWalletCoreSessionScope());
  const users = [{ userId: 'you' }];
  backend.on(`${PATH}/followers?limit=1&offset=0`, () => success({ users, totalCount: 8 }));
  // This answer has no `totalCount`, yet the count must come out as 1, the number of users listed.
  backend.on(`${PATH}/following?limit=1&offset=0`, () => success({ users }));
  expect(await nativeImContactCounts.load('1:me', SCOPE)).toEqual({
    followerCount: 8,
    followingCount: 1,
  });
});
