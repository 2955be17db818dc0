import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { MemberPages } from './MemberPages';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
// An unused fault would otherwise hit the next test's requests.
beforeEach(() => world.faults.clear());

test('a long list keeps its last 300 members, survives a failure, and follows what is done', async () => {
  const { groups, people, desk } = world.messaging;
  const group = groups.create(world.person);
  // 29 more than the list keeps, so Member 0 to Member 28 must drop out and Member 29 comes first.
  const members = Array.from({ length: 329 }, (_, index) => people.add(`Member ${index}`));
  for (const person of members) group.add(person, 'member', 0);
  const pages = new MemberPages({
    groupId: group.id,
    query: '',
    presenceScope: '',
    isCurrent: () => true,
  });
  const stop = pages.start();
  await world.until(() => !pages.getState().loading);
  world.faults.add({ path: '*/group-members', status: 500, times: 1 });
  await pages.load();
  expect(pages.getState()).toMatchObject({ error: true, hasMore: true });
  // Also shows that the failed page can be asked for again: its failure left hasMore as it was.
  while (pages.getState().hasMore) await pages.load();
  const shown = () => pages.getState().members.map(({ nickname }) => nickname);
  expect(pages.getState()).toMatchObject({ error: false, windowed: true, loadingMore: false });
  expect([shown().length, shown()[0], shown().at(-1)]).toEqual([300, 'Member 29', 'Member 328']);

  const [muted, gone] = [members[100], members[101]];
  if (!muted || !gone) throw new Error('Nobody there');
  desk.mute(world.person, group, muted, Number.POSITIVE_INFINITY);
  desk.kick(world.person, group, gone);
  await Promise.all([muted, gone].map(({ userId }) => pages.readAgain(userId)));
  // Member 100 stands at 100 − 29 = 71, the same place as before the mute. Member 101 is gone, so
  // Member 102 follows directly.
  expect(pages.getState().members[71]).toMatchObject({ userId: muted.userId, muted: true });
  expect(shown().slice(70, 73)).toEqual(['Member 99', 'Member 100', 'Member 102']);

  // A fresh start that fails can be tried again.
  world.faults.add({ path: '*/group-members', status: 500, times: 1 });
  await pages.load(true);
  // The failed restart left hasMore false, yet this call must still read the first page.
  await pages.load();
  expect(pages.getState()).toMatchObject({ error: false, hasMore: true });
  stop();
});
