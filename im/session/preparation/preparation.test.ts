import '@/tools/standin/startStandinForApp';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { PreparationQueue } from './preparationRun';
import { prepareGroupAccess } from './prepareGroupAccess';
import { prepareHistory } from './prepareHistory';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let chats: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(() => {
  world.faults.clear();
  // Both values matter: isAppUnlocked is false until the lock store has hydrated, and then no
  // batch would ask for anything.
  useAppLockStore.setState({ hasHydrated: true, isLocked: false });
});
afterEach(() => chats.end());

const pathsSince = (start: number, name: string) =>
  world.requests.slice(start).filter(({ path }) => path.endsWith(name));
/**
 * Real time, and longer than the 200 ms that prepareGroupAccess lets its idle work wait.
 */
const pause = () => new Promise((resolve) => setTimeout(resolve, 400));

/** A list with five groups on top. */
async function openList() {
  const groups = Array.from({ length: 5 }, () => world.createGroup());
  chats = await world.open(() => {
    for (const { id } of groups) world.messaging.friend.write('Hello', { in: id });
  });
  await chats.refresh();
  const present = { isCurrent: true };
  const ports = { readState: chats.store.getSnapshot, isCurrent: () => present.isCurrent };
  return { ports, present, start: world.requests.length };
}

test('the first three chats are ready to be opened, the others untouched', async () => {
  const { ports, start } = await openList();
  const end = prepareHistory(ports);
  // Members are the last thing prepareGroup asks for, so three such requests mean three chats got
  // that far. The pause after it gives a fourth the time to show up, if the job were to go on.
  await world.until(() => pathsSince(start, '/group-members').length === 3);
  await pause();
  end();
  const { conversations, messages } = ports.readState();
  const ready = conversations.map(({ key }) => (messages.get(key)?.length ?? 0) > 0);
  expect(ready.slice(0, 5)).toEqual([true, true, true, false, false]);
  expect(pathsSince(start, '/read')).toEqual([]);
});

test('access is read once for each of three groups, and not while the app is locked', async () => {
  const { ports, start } = await openList();
  useAppLockStore.setState({ isLocked: true });
  const end = prepareGroupAccess(ports, new PreparationQueue());
  await pause();
  expect(pathsSince(start, '/context')).toEqual([]);
  useAppLockStore.setState({ isLocked: false });
  // Unlocking starts no batch by itself, but a change of the app's state does. The second return
  // to the front finds the three groups known and fresh, so the count stays at three.
  for (const status of ['background', 'active', 'background', 'active'] as const) {
    setAppStatus(status);
    await pause();
  }
  end();
  expect(pathsSince(start, '/context')).toHaveLength(3);
});

// A 403 sets no cool-down, so the batch goes on through its three groups. A 500 does, and mustWait
// stops the batch before the second group.
test.each([
  [403, 3],
  [500, 1],
])('after an answer of %d it asks for %d groups', async (status, asked) => {
  const { ports, start } = await openList();
  world.faults.add({ path: '*/context', status });
  const queue = new PreparationQueue();
  const end = prepareGroupAccess(ports, queue);
  await pause();
  end();
  // The same queue is handed on, so a cool-down set by the first job still holds for this one.
  const again = prepareGroupAccess(ports, queue);
  await pause();
  again();
  // Groups are counted, not requests, since a refused group may be asked for again by the second
  // job.
  expect(new Set(pathsSince(start, '/context').map(({ path }) => path)).size).toBe(asked);
});
