/*
 * Tests the profile cache, the gathering of requests and the sender labels together, through the
 * functions that callers use. The first test counts the calls that reach a faked backend; the
 * other two need no backend and seed labels by hand, with seconds as times, to see which source
 * wins.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import {
  invalidateNativeImProfiles,
  loadNativeImProfiles,
  peekNativeImSenderProfile,
  readNativeImProfile,
  seedNativeImSenderDisplay,
  storeNativeImProfile,
} from './profiles';
import { nativeImResourceScope } from './resourceCache';

const backend = startBackend();
let scope = '';
beforeEach(async () => {
  // The caches belong to the module and outlive a test. A random identity makes the entries of the
  // test before count as another user's.
  setImRequestIdentity(`${Math.random()}`, await ensureWalletCoreSessionScope());
  scope = nativeImResourceScope(1, 'me');
});

const shown = (userId = 'you') => peekNativeImSenderProfile(scope, userId);
const seed = (name: string, second: number, source: 'live' | 'replay' = 'live') => {
  const observedAt = new Date(second * 1000).toISOString();
  seedNativeImSenderDisplay(scope, 'you', { userId: 'you', name, observedAt }, source);
};

test('what is asked for at once goes in calls of a hundred, and who is unknown isn’t asked for again', async () => {
  const sizes: number[] = [];
  backend.on('/wallet-app/v2/im/profiles', ({ body }) => {
    const { userIds } = JSON.parse(body);
    sizes.push(userIds.length);
    // Leaves out `u7` as the unknown user. The names are numbers, which end as undefined without
    // costing the profile.
    const known = userIds.filter((id: string) => id !== 'u7');
    return success({ profiles: known.map((userId: string) => ({ userId, name: 5 })) });
  });
  const ids = Array.from({ length: 250 }, (_, index) => `u${index}`);
  // The second call adds nothing to the 250: `u1` joins the load already begun, its repeat is
  // dropped, and so is the blank id.
  const [profiles] = await Promise.all([
    loadNativeImProfiles(scope, ids),
    loadNativeImProfiles(scope, ['u1', 'u1', '']),
  ]);
  expect(profiles).toHaveLength(249);
  expect(profiles[0]).toMatchObject({ userId: 'u0', name: undefined });
  expect(sizes).toEqual([100, 100, 50]);
  // The null held for `u7` answers this, so there is no fourth call.
  expect(await loadNativeImProfiles(scope, ['u7'])).toEqual([]);
  expect(sizes).toHaveLength(3);

  // Only both options together pass over a fresh value. The answer equals the held profile, so the
  // held object is returned.
  const [again] = await loadNativeImProfiles(scope, ['u0'], { force: true, bypassCooldown: true });
  expect(again).toBe(profiles[0]);
});

test('a sender is shown as in their latest message', () => {
  seed('Old', 1, 'replay');
  expect(shown()).toMatchObject({ userId: 'you', name: 'Old' });
  seed('New', 3);
  seed('Older', 2);
  // Second 4 is the latest, yet a label from the history can't replace a live one; 'Older' lost by
  // its time, 2 against 3.
  seed('History', 4, 'replay');
  expect(shown()?.name).toBe('New');
  expect(readNativeImProfile(scope, 'you', { senderDisplayOnly: true })).toBe(shown());

  const profile = { userId: 'you', name: 'Profile', nickname: 'Nick', publicUid: 'P1' };
  storeNativeImProfile(scope, profile);
  // The label's missing nickname hides 'Nick', whereas a missing uid falls back to the profile's.
  expect(shown()).toMatchObject({ name: 'New', nickname: undefined, publicUid: 'P1' });
  // The merged record is kept for the same label and profile, so asking twice gives one object.
  expect(shown()).toBe(shown());
  invalidateNativeImProfiles(['you']);
  expect(shown()).toBeUndefined();
});

test('what the history tells gives way to a fresh profile', () => {
  seed('History', 1, 'replay');
  const profile = { userId: 'you', name: 'Profile' };
  storeNativeImProfile(scope, profile);
  expect(shown()).toBe(profile);
  // The same second seen live turns the label's source to live, and a live label goes before even
  // a fresh profile.
  seed('History', 1);
  expect(shown()?.name).toBe('History');
});
