/*
 * Runs createUserProfile against an engine world that is started once for all tests here. Each
 * test opens a page for a new person and uses faults to replace or delay the profiles answer, then
 * checks the page's state or the requests that were sent.
 */
import '@/tools/standin/startStandinForApp';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { nativeImResourceScope, privateResourceKey } from '../caches/resourceCache';
import { createUserProfile } from './userProfile';

const PROFILES = '*/profiles';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let people = 0;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());

function open(change: { fromLive?: boolean } = {}) {
  // A new person gives each page its own cache key, so a relationship cached by one test doesn't
  // show up in another.
  people += 1;
  const person = world.messaging.people.add(`Person ${people}`);
  const key = privateResourceKey(nativeImResourceScope(0, world.userId), person.userId);
  const options = { userId: person.userId, key, context: { groupId: 'g1', topicId: '' } };
  return {
    person,
    page: createUserProfile({ fromLive: false, isCurrent: () => true, ...options, ...change }),
  };
}

// The columns are canViewProfile, fromLive and the number of relationship requests. Only a profile
// that may not be seen, met outside a live room, leads to none.
test.each([
  [false, false, 0],
  [false, true, 1],
  [true, false, 1],
])(
  'a profile that may be seen (%s), in a live room (%s)',
  async (canViewProfile, fromLive, reads) => {
    const { person, page } = open({ fromLive });
    const { userId, socialUid } = person;
    const body = { success: true, data: { profiles: [{ userId, socialUid, canViewProfile }] } };
    world.faults.add({ path: PROFILES, status: 200, body, times: 1 });
    // Empties the shared log in place, so that only the requests of this load are counted.
    httpRequests.splice(0);
    await page.load();
    expect(page.getState()).toMatchObject({ profile: { userId }, loading: false, error: null });
    expect(httpRequests.filter(({ url }) => url.includes('/relationship'))).toHaveLength(reads);
  },
);

test('a follow ends the load that was running, and its answer stays', async () => {
  const { person, page } = open();
  // Fills in the profile and the relationship first; without them toggleFollow would return at
  // once.
  await page.load();
  // The delay keeps the second load waiting for its profile, so the follow starts while that load
  // is still running.
  world.faults.add({ path: PROFILES, delay: 30, times: 1 });
  const loaded = page.load(true);
  await page.toggleFollow();
  expect(page.getState()).toMatchObject({ loading: false, relationship: { following: true } });
  // Only now is the overtaken load over, and it must have changed nothing and left no error.
  await loaded;
  expect(page.getState()).toMatchObject({
    profile: { userId: person.userId },
    relationship: { following: true },
    error: null,
  });
});

test('nobody by that id is no failure', async () => {
  const { page } = open();
  // The request succeeds but holds only another id, so the page ends without a profile and without
  // an error.
  const body = { success: true, data: { profiles: [{ userId: 'another' }] } };
  world.faults.add({ path: PROFILES, status: 200, body });
  await page.load();
  expect(page.getState()).toMatchObject({ profile: undefined, loading: false, error: null });
});
