import '@/tools/standin/startStandinForApp';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { GroupTitles } from './GroupTitles';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());

const ID = 'a'.repeat(32);
const CREATION = { kind: 'create', titleId: ID, name: 'Guide', color: 'green' } as const;

/**
 * Waits for the first reading to settle, since a change is refused while there is no catalogue.
 * The names are looked up at each call, so they show the state of that moment.
 */
async function openTitles(groupId: string) {
  const titles = new GroupTitles(groupId, getImRequestIdentitySnapshot(), true);
  const close = titles.open();
  await world.until(() => titles.getState().isKnown);
  const names = () => titles.getState().catalog?.titles.map(({ name }) => name);
  return { titles, close, names };
}

test('after a failed change the titles are read again before the next one', async () => {
  const { id } = world.messaging.groups.create(world.person);
  const { titles, close, names } = await openTitles(id);
  // Fails one request only. The first change uses it up; the second is refused by the store itself
  // because the first one failed.
  world.faults.add({ path: '*/titles', method: 'POST', status: 502, times: 1 });
  await expect(titles.changeTitle(CREATION)).rejects.toThrow();
  await expect(titles.changeTitle(CREATION)).rejects.toThrow('IM_GROUP_TITLE_NOT_VERIFIED');
  await titles.reload();
  // Not awaited on purpose: the change takes its place before its first pause, so the next call
  // finds it occupied.
  const creation = titles.changeTitle(CREATION);
  await expect(titles.changeTitle(CREATION)).rejects.toThrow('IM_GROUP_TITLE_NOT_VERIFIED');
  await creation;
  expect([names(), titles.getState().busy]).toEqual([['Guide'], false]);
  close();
});

test('a member manages and gives no titles; whoever leaves hears of no change', async () => {
  const { id } = world.createGroup();
  const { titles, close } = await openTitles(id);
  await expect(titles.changeTitle(CREATION)).rejects.toThrow('PERMISSION_DENIED');
  // The refusal counts as a failed change. Without this reading the assignment would be turned
  // down as not verified, and its permission check would never run.
  await titles.reload();
  // The list of titles is empty, so the refusal can't come from an unknown title.
  const gift = { userId: world.friendId, titleIds: [], actorRole: 'member', targetRole: 'owner' };
  await expect(titles.assign(gift)).rejects.toThrow('PERMISSION_DENIED');

  const own = await openTitles(world.messaging.groups.create(world.person).id);
  const late = own.titles.changeTitle(CREATION);
  // Closing comes while the request is under way, so the caller gets the error for a stale
  // identity instead of a result.
  own.close();
  await expect(late).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
  close();
});
