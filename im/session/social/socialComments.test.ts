import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { createSocialComments } from './socialComments';

jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  initI18n();
  world = await startEngineWorld();
});
afterAll(() => world.end());

async function open(count: number) {
  const { feed, friend } = world.messaging;
  const post = feed.publish(friend.person, { content: 'Post' });
  for (let number = 1; number <= count; number += 1) {
    feed.comment(friend.person, post.id, `Comment ${number}`);
  }
  const told: string[] = [];
  const list = createSocialComments(post.id, {
    isCurrent: () => true,
    onCreated: () => told.push('created'),
    onDeleted: () => told.push('deleted'),
    onError: () => told.push('error'),
  });
  await list.load();
  const texts = () => list.getSnapshot().comments.map(({ content }) => content);
  return { ...list, post, told, texts };
}

test('the next page follows on, though the user has added a comment', async () => {
  // The first page holds 20 comments and the user's own makes 21. The next page is therefore asked
  // for from offset 21 and brings the five oldest.
  const { write, submit, loadMore, texts } = await open(25);
  write('Mine');
  await submit();
  await loadMore();
  // The page before wasn't full, so this call asks for nothing.
  await loadMore();
  expect(texts()).toHaveLength(26);
  expect(new Set(texts()).size).toBe(26);
});

test('the oldest comments can be reached, though a whole page of new ones has come', async () => {
  const { post, loadMore, texts } = await open(25);
  const { feed, friend } = world.messaging;
  for (let number = 1; number <= 20; number += 1) feed.comment(friend.person, post.id, 'New');
  // Twenty new comments stand on top, so offset 20 brings the known 20 rows again. They are only
  // counted, and the next call asks from offset 40 and gets the last five.
  await loadMore();
  await loadMore();
  expect(texts()).toHaveLength(25);
  expect(texts().at(-1)).toBe('Comment 1');
});

test('what is written while a comment is sent stays, and a second press sends nothing', async () => {
  const { write, submit, getSnapshot, texts, told } = await open(0);
  write('One');
  const sending = submit();
  // Returns at once, because `busy` was set before the first call began to wait.
  await submit();
  write('One more');
  await sending;
  expect(texts()).toEqual(['One']);
  expect(getSnapshot()).toMatchObject({ draft: 'One more', busy: false });
  expect(told).toEqual(['created']);
});

test('a comment that could not be sent is still there to send', async () => {
  const { write, submit, getSnapshot, told } = await open(0);
  world.faults.add({ path: '*/comments', method: 'POST', status: 500, times: 1 });
  write('One');
  await submit();
  expect(getSnapshot().draft).toBe('One');
  await submit();
  expect(told).toEqual(['error', 'created']);
});

test('a comment whose deletion was answered by nobody goes with the next press', async () => {
  const { write, submit, remove, getSnapshot, texts, told } = await open(0);
  write('Mine');
  await submit();
  const [comment] = getSnapshot().comments;
  if (!comment) throw new Error('It was not added');
  // The service deletes the comment but its answer is lost. The first press therefore counts as
  // failed, and the second finds nothing left to delete, which counts as done.
  world.faults.add({ path: '*/comments/*', method: 'DELETE', loseAnswer: true, times: 1 });
  await remove(comment);
  expect(texts()).toEqual(['Mine']);
  await remove(comment);
  expect(texts()).toEqual([]);
  expect(told).toEqual(['created', 'error', 'deleted']);
});
