import '@/tools/standin/startStandinForApp';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { invalidateNativeImPrivateAccess, privateRelationshipCache } from '../caches/privateCaches';
import { nativeImResourceScope, privateResourceKey } from '../caches/resourceCache';
import { createPrivateSettings } from './privateSettings';

const BLOCK = '*/social/block';
const RELATIONSHIP = '*/social/relationship';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let people = 0;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());

/** A friend of the user, whose chat settings are open. */
async function open() {
  // A new friend means a new cache key, so nothing held for an earlier test is found.
  people += 1;
  const friend = world.messaging.people.add(`Friend ${people}`);
  world.messaging.relationships.befriend(world.person, friend);
  const scope = nativeImResourceScope(0, world.userId);
  const key = privateResourceKey(scope, friend.userId);
  let isCurrent = true;
  const settings = createPrivateSettings(scope, friend.userId, () => isCurrent);
  const leave = settings.watch();
  // Until the relationship is verified, `setBlocked` and `toggleFollow` return without sending
  // anything.
  await world.until(() => settings.getState().verified);
  // `leave` only ends the watching; this also makes `isCurrent` false, after which the state no
  // longer changes.
  const close = () => {
    leave();
    isCurrent = false;
  };
  const isBlocked = () => world.messaging.relationships.blocks(world.person, friend);
  return { friend, scope, key, settings, leave, close, isBlocked };
}

test('a block shows what the service makes of it, and is taken back', async () => {
  const { settings, isBlocked } = await open();
  await settings.setBlocked(true);
  expect(isBlocked()).toBe(true);
  expect(settings.getState()).toMatchObject({
    relationship: { blocked: true, canSend: false },
    verified: true,
    busy: false,
    error: null,
  });
  await settings.toggleFollow();
  expect(settings.getState().relationship?.following).toBe(false);
  await settings.setBlocked(false);
  expect(settings.getState()).toMatchObject({ relationship: { blocked: false }, error: null });
});

test('a block outlasts its screen: the chat behind it knows at once', async () => {
  const { settings, key, close } = await open();
  world.faults.add({ path: BLOCK, delay: 20, times: 1 });
  const blocked = settings.setBlocked(true);
  close();
  await blocked;
  // The state stands still after `close`, so only the cache can show the result.
  expect(privateRelationshipCache.read(key)).toMatchObject({ blocked: true, canSend: false });
});

// With a lost answer the service has made the change, yet sending it throws. The read-back then
// finds what was wanted: a block still reports that syncing is pending, an unblocking reports
// nothing. After a refusal it finds the old value, which gives the update error both times.
test.each([
  ['an answer that was lost', true, { loseAnswer: true }, 'social.privateBlockSyncPending'],
  ['an answer that was lost', false, { loseAnswer: true }, null],
  ['a refusal', true, { status: 500 }, 'social.blockUpdateFailed'],
  ['a refusal', false, { status: 500 }, 'social.blockUpdateFailed'],
])('%s, where blocked is to be %s', async (_name, blocked, fault, error) => {
  const { settings, isBlocked } = await open();
  if (!blocked) await settings.setBlocked(true);
  world.faults.add({ path: BLOCK, times: 1, ...fault });
  await settings.setBlocked(blocked);
  expect(settings.getState()).toMatchObject({
    relationship: { blocked: isBlocked() },
    verified: true,
    error,
  });
});

test('news of the user’s own change, which come while it is read back, are no failure', async () => {
  const { settings } = await open();
  for (const blocked of [true, false]) {
    world.faults.add({ path: RELATIONSHIP, delay: 40, times: 1 });
    // Meant to fire while the read-back is held up: that answer is dropped and the relationship is
    // loaded a second time, with the fault already spent. Without the second load the outcome
    // would be unknown and an error would show.
    setTimeout(invalidateNativeImPrivateAccess, 30);
    await settings.setBlocked(blocked);
    const relationship = expect.objectContaining({ blocked });
    expect(settings.getState()).toMatchObject({ relationship, verified: true, error: null });
  }
});

test('whoever looks away and back during a change learns that the outcome is unknown', async () => {
  const { settings, leave } = await open();
  await settings.setBlocked(true);
  world.faults.add({ path: BLOCK, delay: 20, times: 1 });
  world.faults.add({ path: RELATIONSHIP, status: 500 });
  const changed = settings.setBlocked(false);
  // Leaving raises the turn, so the change can't show its own error any more. Watching again loads
  // nothing while the change runs; the change starts a load at its end, and the failure of that
  // one shows.
  leave();
  settings.watch();
  await changed;
  await world.until(() => settings.getState().error === 'social.unableToLoad');
  expect(settings.getState()).toMatchObject({ verified: false, busy: false });
});

test('an unblocking that can’t be read back leaves nothing to switch until the service tells', async () => {
  const { settings, isBlocked } = await open();
  await settings.setBlocked(true);
  world.faults.add({ path: RELATIONSHIP, status: 500 });
  await settings.setBlocked(false);
  expect(isBlocked()).toBe(false);
  // The unblocking was sent but its outcome is undefined, which gives this error. Without a
  // verified relationship a further change would return before sending.
  expect(settings.getState()).toMatchObject({
    relationship: undefined,
    verified: false,
    error: 'social.unableToLoad',
  });
  world.faults.clear();
  await settings.load();
  expect(settings.getState()).toMatchObject({ relationship: { blocked: false }, error: null });
});

test('back within some minutes it asks nothing, and after a change elsewhere it asks anew', async () => {
  const { friend, scope, settings } = await open();
  httpRequests.splice(0);
  const again = createPrivateSettings(scope, friend.userId, () => true);
  const leave = again.watch();
  // The profile and a fresh relationship are already held, so `load(false)` returns before any
  // request.
  expect(again.getState()).toMatchObject({ verified: true, loading: false });
  expect(httpRequests).toHaveLength(0);
  leave();
  world.messaging.relationships.unfollow(world.person, friend);
  // The first holder is still watched: it finds the cache emptied and loads by itself.
  invalidateNativeImPrivateAccess();
  await world.until(() => settings.getState().relationship?.following === false);
});
