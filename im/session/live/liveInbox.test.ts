import '@/tools/standin/startStandinForApp';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getImBootstrap } from '@/im/requests/bootstrap';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import type { Standin } from '@/tools/standin/startStandin';
import { startStandinForApp } from '@/tools/standin/startStandinForApp';
import { createNativeImLiveInbox } from './liveInbox';

const PATH = '/wallet-app/v2/im/live-rooms/inbox';

let standin: Standin;
let isActive = true;
/**
 * `isActive` is read at each call, so a test can move the screen to the back while work is
 * pending.
 */
const guard = { isCurrent: () => true, isActive: () => isActive };
const always = () => true;

beforeAll(async () => {
  standin = await startStandinForApp();
  const session = await ensureWalletCoreSessionScope();
  const { socialUid = null } = await getImBootstrap();
  setImRequestIdentity(socialUid, session);
});
afterAll(() => standin.close());
beforeEach(() => {
  standin.messaging.liveInbox.clear();
  isActive = true;
});

/** Each start of the friend is a notice. */
function goOnAir(times: number) {
  // Names start again at `Show 1` with each call, so a second call repeats names under new
  // notices.
  const { live, friend } = standin.messaging;
  for (let index = 1; index <= times; index += 1) live.start(friend.person, `Show ${index}`);
}

/**
 * The notices exist before the first poll, so the inbox comes back holding its first page.
 */
async function open(notices: number) {
  const onCountChange = jest.fn();
  const inbox = createNativeImLiveInbox(onCountChange);
  goOnAir(notices);
  await inbox.poll(guard, always);
  return { inbox, onCountChange, names: () => inbox.getSnapshot().items.map(({ name }) => name) };
}

const countReads = () => standin.requests.filter(({ path }) => path === `${PATH}/read`).length;

// 20 and 20 are held, then one new notice makes 41. The held cursor still points behind the old
// 40, so the next page brings the last 10. The 51 notices have 50 names because `Show 1` came
// twice.
test('new notices join those that were paged through, and the way on stays', async () => {
  const { inbox, names } = await open(50);
  await inbox.loadMore(guard);
  goOnAir(1);
  await inbox.poll(guard, always);
  expect(names()).toHaveLength(41);
  await inbox.loadMore(guard);
  expect(names()).toHaveLength(51);
  expect(new Set(names()).size).toBe(50);

  // Thirty new notices fill the whole first page, so nothing held overlaps with it and the list
  // starts over at 20.
  goOnAir(30);
  await inbox.poll(guard, always);
  expect(names()).toHaveLength(20);
  await inbox.loadMore(guard);
  expect(names()).toHaveLength(40);
});

test('one notice is read once, and all of them in portions', async () => {
  const { inbox, onCountChange } = await open(250);
  const [first] = inbox.getSnapshot().items;
  if (!first) throw new Error('No notice');
  expect(await inbox.read(guard, first)).toBe(true);
  // The second call finds `readAt` set and sends nothing, hence one request below.
  expect(await inbox.read(guard, first)).toBe(true);
  expect(inbox.getSnapshot()).toMatchObject({ unreadCount: 249, readingId: null });
  expect(countReads()).toBe(1);

  expect(await inbox.readAll(guard)).toBe(true);
  // The 249 notices left go out in three portions, on top of the single read.
  expect(countReads()).toBe(4);
  expect(inbox.getSnapshot()).toMatchObject({ unreadCount: 0, readingAll: false });
  expect(inbox.getSnapshot().items.every(({ readAt }) => readAt !== null)).toBe(true);
  // Once for the first load, once for the single read and once for reading all.
  expect(onCountChange).toHaveBeenCalledTimes(3);
});

test('a service without an inbox is no failure, and may get one', async () => {
  const { inbox } = await open(1);
  standin.messaging.liveInbox.isOffered = false;
  await inbox.poll(guard, always);
  expect(inbox.getSnapshot()).toMatchObject({ items: [], unavailable: true, error: null });
  standin.messaging.liveInbox.isOffered = true;
  await inbox.poll(guard, always);
  expect(inbox.getSnapshot()).toMatchObject({ unavailable: false, unreadCount: 1, busy: false });
});

test('whoever leaves while notices are being read finds the inbox usable again', async () => {
  const { inbox, names } = await open(1);
  standin.faults.add({ path: PATH, delay: 50, times: 1 });
  const reading = inbox.readAll(guard);
  isActive = false;
  expect(await reading).toBe(false);
  isActive = true;
  // If `readingAll` had stayed set, this poll would be skipped and one name would remain.
  goOnAir(1);
  await inbox.poll(guard, always);
  expect(names()).toHaveLength(2);
  expect(await inbox.readAll(guard)).toBe(true);
});

test.each([
  ['a page without the way on', { items: [], unreadCount: 0 }],
  ['a notice that may be read or not', { items: [{ id: '1' }], unreadCount: 0, nextCursor: null }],
])('%s is refused, and what is held stays', async (_name, data) => {
  const { inbox, names } = await open(1);
  const body = { success: true, data, error: null };
  standin.faults.add({ path: PATH, status: 200, body, times: 1 });
  // The poll rejects so that its poller learns of the failure, while the snapshot keeps its items.
  await expect(inbox.poll(guard, always)).rejects.toThrow('Invalid live inbox');
  expect(names()).toEqual(['Show 1']);
  expect(inbox.getSnapshot()).toMatchObject({ error: 'load', busy: false });
});
