/*
 * Drives the settings of a group chat through screens that open, change something and leave, with
 * failures of the service added where a test needs them. World and app are shared by all tests, so
 * each creates its own group, and the faults are cleared before each test. What one screen leaves
 * in the cache of muted chats is what the next one starts from.
 */
import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { createConversationSettings } from './conversationSettings';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let app: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
  app = await world.open();
});
afterAll(async () => {
  app.end();
  await world.end();
});
beforeEach(() => world.faults.clear());

/**
 * Plays one screen. After `leave`, `isCurrent` is false, so the screen's state stands still while
 * an operation already begun runs on.
 */
function openScreen(targetId: string) {
  let isOpen = true;
  const settings = createConversationSettings({
    kind: 'group',
    targetId,
    readState: app.store.getSnapshot,
    isCurrent: () => isOpen,
  });
  const leave = () => {
    isOpen = false;
  };
  return { ...settings, leave };
}

const LIST = 'conversations/list';
/**
 * The same count before and after the second screen's `load(false)` shows that the cache answered
 * it.
 */
const countLists = () => world.requests.filter(({ path }) => path.endsWith(LIST)).length;

test('who mutes a chat and leaves at once finds it muted, without another look', async () => {
  const { id } = world.createGroup();
  const first = openScreen(id);
  await first.load();
  expect(first.getState()).toMatchObject({ loaded: true, muted: false, loading: false });
  const muting = first.setMuted(true);
  // `setMuted` hasn't been awaited, so it still runs and a second operation is turned away.
  await expect(first.setPinned(true)).rejects.toThrow('social.chatSettingsLoading');
  first.leave();
  await muting;
  const looks = countLists();
  const second = openScreen(id);
  await second.load(false);
  expect(second.getState()).toMatchObject({ loaded: true, muted: true });
  expect(countLists()).toBe(looks);
});

test('a switch that the service refuses stays as it was, and can be pressed again', async () => {
  const { id } = world.createGroup();
  const { setMuted, getState } = openScreen(id);
  // Spent after one request, so the second press goes through.
  world.faults.add({ path: '*/preferences', method: 'PUT', status: 500, times: 1 });
  await expect(setMuted(true)).rejects.toThrow();
  expect(getState()).toMatchObject({ muted: false, busy: false, error: expect.any(Error) });
  await setMuted(true);
  expect(getState()).toMatchObject({ muted: true, error: null });
});

test('a chat that was muted though the answer was lost shows as muted at the next look', async () => {
  const { id } = world.createGroup();
  const { load, setMuted, getState } = openScreen(id);
  await load();
  // The entry was deleted before the request went out. `load(false)` therefore finds nothing in
  // the cache, asks the service, and learns that the change was made.
  world.faults.add({ path: '*/conversations/settings', loseAnswer: true, times: 1 });
  await expect(setMuted(true)).rejects.toThrow();
  await load(false);
  expect(getState().muted).toBe(true);
});
