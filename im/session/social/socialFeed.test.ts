import '@/tools/standin/startStandinForApp';
import { getImSocialPost } from '@/im/requests/social/posts';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { createSocialFeed } from './socialFeed';
import { createSocialFeedActions } from './socialFeedActions';

jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
/**
 * Read through a function at each check, so a test can end the session while a request is under
 * way.
 */
let isCurrent: boolean;
beforeAll(async () => {
  initI18n();
  world = await startEngineWorld();
});
afterAll(() => world.end());
// The world outlives each test, so posts, faults left over and an ended session are cleared here.
beforeEach(() => {
  isCurrent = true;
  world.faults.clear();
  world.messaging.feed.posts = [];
});

const isValid = () => true;
const publish = (content: string) => {
  const { feed, friend } = world.messaging;
  return feed.publish(friend.person, { content });
};
function open() {
  const feed = createSocialFeed(() => isCurrent);
  const actions = createSocialFeedActions(feed, () => isCurrent);
  // `poll` puts its error into the state and then throws it on; a test reads it from the state, so
  // the throw is swallowed.
  const refresh = () => feed.poll(isValid).catch(() => undefined);
  const texts = () => feed.getSnapshot().posts.map(({ content }) => content);
  const first = () => {
    const [post] = feed.getSnapshot().posts;
    if (!post) throw new Error('There are no posts');
    return post;
  };
  return { ...feed, ...actions, feed, refresh, texts, first };
}

test('a poll tells of new posts and updates those that are there; a reload shows all', async () => {
  const old = publish('Old');
  publish('Still the same');
  const { feed, refresh, texts, load } = open();
  await refresh();
  const [same] = feed.getSnapshot().posts;
  old.likes.add(world.person);
  publish('New');
  await refresh();
  // The first poll filled the list. The second only updates the posts in it, so the like arrives
  // while the new post is merely announced.
  expect(texts()).toEqual(['Still the same', 'Old']);
  expect(feed.getSnapshot()).toMatchObject({ hasNewPosts: true, posts: [{}, { likeCount: 1 }] });
  // The very same object: a post that didn't change keeps its identity through a poll.
  expect(feed.getSnapshot().posts[0]).toBe(same);
  // `load` marks the next poll as a reload, which replaces the list and takes back the
  // announcement.
  await load(refresh, true);
  expect(texts()).toEqual(['New', 'Still the same', 'Old']);
  expect(feed.getSnapshot()).toMatchObject({ hasNewPosts: false, refreshing: false });
});

test('all pages come once each, though posts arrive and one page fails', async () => {
  for (let number = 1; number <= 45; number += 1) publish(`Post ${number}`);
  const { feed, refresh, texts, loadMore } = open();
  await refresh();
  publish('New');
  world.faults.add({ path: '*/social/posts', status: 500, times: 1 });
  // The failed request leaves the cursor where it was, so the next call asks for the same page
  // again.
  await loadMore();
  expect(feed.getSnapshot()).toMatchObject({ loadingMore: false, error: expect.any(String) });
  // After the first 20 posts, 25 remain, which are two pages. The further calls find no cursor and
  // do nothing.
  for (let page = 0; page < 4; page += 1) await loadMore();
  expect(new Set(texts()).size).toBe(45);
  expect(texts()).toHaveLength(45);
  expect(texts().at(-1)).toBe('Post 1');
});

test('the next page comes though the end was reached during a poll, but not after a reload', async () => {
  for (let number = 1; number <= 45; number += 1) publish(`Post ${number}`);
  const { refresh, texts, load, loadMore } = open();
  await refresh();
  // The first `loadMore` waits for the poll and then brings its page. The second finds
  // `loadingMore` set and returns, which makes 40 posts and not 60.
  await Promise.all([refresh(), loadMore(), loadMore()]);
  expect(texts()).toHaveLength(40);
  publish('New');
  // The reload moves the cursor back to the end of the first page. `loadMore` was called with the
  // older cursor, so it gives up after its wait.
  await Promise.all([load(refresh), loadMore()]);
  expect(texts()).toHaveLength(20);
});

test('whoever publishes before the first page has come sees the others below', async () => {
  publish('Old');
  const { refresh, texts, showPublished } = open();
  // Holds the first page back long enough for the user's post to be shown before it.
  world.faults.add({ path: '*/social/posts', delay: 100, times: 1 });
  const polling = refresh();
  const { feed } = world.messaging;
  const mine = feed.publish(world.person, { content: 'Mine' });
  showPublished(await getImSocialPost(mine.id));
  // Until something is loaded, a page is taken even if the user has changed the list since it was
  // asked for, and it is merged with what is there.
  await polling;
  expect(texts()).toEqual(['Mine', 'Old']);
});

test('what the user does while a page is under way stays, and the list goes on loading', async () => {
  for (let number = 1; number <= 24; number += 1) publish(`Post ${number}`);
  world.messaging.feed.publish(world.person, { content: 'Mine' });
  const { feed, first, refresh, loadMore, toggle, remove, texts } = open();
  await refresh();

  // Asked for before the like, so its answer may show the post without it and must not win.
  const polling = refresh();
  await toggle(first(), 'like');
  await polling;
  expect(first()).toMatchObject({ liked: true, likeCount: 1 });

  // The deletion overtakes this page, which is then dropped: 20 posts less the deleted one leave
  // 19. The cursor hasn't moved, so the posts of that page can still be fetched below.
  const more = loadMore();
  await remove(first());
  await more;
  expect(texts()).toHaveLength(19);
  expect(texts()).not.toContain('Mine');

  // A like that the service refuses must not stay on the post, nor keep later pages from loading.
  world.faults.add({ path: '*/like', status: 500, times: 1 });
  await toggle(first(), 'like');
  expect(first().liked).toBe(false);
  await loadMore();
  expect(texts().length).toBeGreaterThan(19);
  await refresh();
  expect(feed.getSnapshot().error).toBeNull();
});

test('a post whose deletion was answered by nobody goes with the next press', async () => {
  world.messaging.feed.publish(world.person, { content: 'Mine' });
  const { feed, first, refresh, remove, texts } = open();
  await refresh();
  // Opens the comments of the post, to check that they close once it is gone.
  feed.change({ openPostId: first().id });
  // The post is deleted but the answer is lost, so it stays in the list until the second press.
  world.faults.add({ path: '*/social/posts/*', method: 'DELETE', loseAnswer: true, times: 1 });
  await remove(first());
  expect(texts()).toEqual(['Mine']);
  await remove(first());
  expect(texts()).toEqual([]);
  expect(feed.getSnapshot()).toMatchObject({ openPostId: null, deletingId: null });
});

test('one broken post leaves the others in the list, and nothing reaches another user', async () => {
  publish('Whole');
  // Without `mediaUrls` the row can't be read, and it is left out.
  Object.assign(publish('Broken'), { mediaUrls: undefined });
  const { refresh, texts, first, toggle } = open();
  await refresh();
  expect(texts()).toEqual(['Whole']);
  const liking = toggle(first(), 'like');
  // The session ends while the like is being sent. `setPosts` writes nothing from then on, so the
  // answer doesn't show.
  isCurrent = false;
  await liking;
  expect(first().liked).toBe(false);
});
