import '@/tools/standin/startStandinForApp';
import { getImSocialPost } from '@/im/requests/social/posts';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { createSocialPost } from './socialPost';

jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  // Only this switch is replaced; the others keep their real values.
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let isCurrent: boolean;
beforeAll(async () => {
  initI18n();
  world = await startEngineWorld();
});
afterAll(() => world.end());

async function open() {
  // The page asks through a closure over this shared variable, so a test leaves the page by
  // setting it to false. Each opening sets it back.
  isCurrent = true;
  const { id } = world.messaging.feed.publish(world.person, { content: 'Mine' });
  const page = createSocialPost(id, () => isCurrent);
  await page.load();
  return { ...page, id };
}

test('a post that is deleted meanwhile is told to be gone, whatever was pressed', async () => {
  const { toggle, id, getSnapshot } = await open();
  // The page isn't told of this, and learns it only from the failure of its next request.
  world.messaging.feed.remove(world.person, id);
  await toggle('like');
  expect(getSnapshot()).toMatchObject({ post: null, unavailable: true, error: null, busy: false });
});

test('a deletion without an answer can be repeated', async () => {
  const { remove, getSnapshot } = await open();
  world.faults.add({ path: '*/social/posts/*', method: 'DELETE', loseAnswer: true, times: 1 });
  expect(await remove()).toBe(false);
  // The post stays after a lost answer, and has to: remove() does nothing without one.
  expect(getSnapshot()).toMatchObject({ post: { content: 'Mine' }, error: expect.any(String) });
  await remove();
  expect(getSnapshot()).toMatchObject({ unavailable: true, error: null });
});

test('one thing happens at a time, and nothing once the page was left', async () => {
  const { toggle, load, getSnapshot } = await open();
  // Not awaited on purpose. The busy flag is set before the first wait, so the toggle is already
  // running when load() is called, and load() gives up at once without emptying the post.
  const liking = toggle('like');
  await load();
  expect(getSnapshot().busy).toBe(true);
  isCurrent = false;
  expect(await liking).toBe(false);
  // The answer came too late to be written, so the post is still the one from before the press.
  expect(getSnapshot().post?.liked).toBe(false);
});

test('another post than the one that was asked for is refused', async () => {
  const { id } = await open();
  world.faults.add({
    path: '*/social/posts/*',
    status: 200,
    body: {
      success: true,
      data: { id: String(id), authorSocialUid: 'P1', content: '', mediaUrls: [] },
    },
    times: 1,
  });
  await expect(getImSocialPost(id)).rejects.toThrow('Invalid social post detail');
  // An id of zero fails with a message of its own, distinct from that of a bad answer.
  await expect(getImSocialPost(0)).rejects.toThrow('Invalid social post ID');
});
