import '@/tools/standin/startStandinForApp';
import { httpRequests } from '@/platform/http/http.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { groupPinCache } from '../caches/chatAccessCaches';
import { groupMembershipScope } from './groupChanges';
import { createNativeImGroupPin } from './groupPin';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let chats: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());
afterEach(() => chats.end());

const isValid = () => true;
const PATH = '*/pinned-message';
/**
 * Counts over the whole run and for any method, so only a comparison of two counts says something.
 */
const countReads = () => httpRequests.filter(({ url }) => url.includes('pinned-message')).length;

/** A group with two messages, which the user may manage. */
async function openGroup() {
  const group = world.createGroup();
  const { friend, desk } = world.messaging;
  // Without the right to manage, a toggle would return silently and the tests would see no change.
  desk.setRole(friend.person, group, world.person, 'admin', ['content']);
  chats = await world.open(() => {
    for (const text of ['One', 'Two']) friend.write(text, { in: group.id });
  });
  await chats.loadConversation('group', group.id);
  const scope = groupMembershipScope(0, world.userId, group.id);
  const pin = createNativeImGroupPin(group.id, scope);
  const find = (text: string) => {
    const message = chats.messagesOf('group', group.id).find((each) => each.text === text);
    if (!message) throw new Error(`No message ${text}`);
    return message;
  };
  const pinned = () => pin.getRecord().state?.pin?.messageUId;
  return { group, scope, pin, find, pinned };
}

test('a message is pinned, replaced and unpinned', async () => {
  const { scope, group, pin, find, pinned } = await openGroup();
  await pin.read(isValid);
  // Nothing is pinned yet, so this must pass without doing anything.
  await pin.remove(isValid);
  await pin.toggle(find('One'), isValid);
  expect(pinned()).toBe(find('One').messageUId);
  await pin.toggle(find('Two'), isValid);
  expect(pinned()).toBe(find('Two').messageUId);
  const reads = countReads();
  // A second record for the same membership finds the pin in the cache, so its read leaves the
  // count of requests as it was.
  const other = createNativeImGroupPin(group.id, scope);
  await other.read(isValid);
  expect([other.getRecord().state?.pin?.messageUId, countReads()]).toEqual([pinned(), reads]);
  // Toggling the message that is pinned already takes it off.
  await pin.toggle(find('Two'), isValid);
  expect(pinned()).toBeUndefined();
});

test('another pin than the asked one shows, and the change fails', async () => {
  const { pin, find, pinned } = await openGroup();
  await pin.read(isValid);
  await pin.toggle(find('One'), isValid);
  const { state } = pin.getRecord();
  // The request to pin Two succeeds, but its answer still names One. The record must show what the
  // service says, and the caller must learn that the change failed.
  world.faults.add({
    path: PATH,
    method: 'PUT',
    status: 200,
    body: { success: true, data: state },
  });
  await expect(pin.toggle(find('Two'), isValid)).rejects.toThrow();
  expect(pinned()).toBe(find('One').messageUId);
  expect(pin.getRecord()).toMatchObject({ busy: false, errorMessage: expect.any(String) });
});

// The last column tells whether the pin stays. The first two cases clear it and count as no error;
// a failure keeps it on show, but in all three the user can't manage it.
test.each([
  ['no such service', 404, { error: false }, null],
  ['no access', 403, { error: false }, null],
  ['a failure', 500, { error: true }, 'held'],
])('%s while reading', async (_name, status, record, left) => {
  const { scope, pin, find, pinned } = await openGroup();
  await pin.read(isValid);
  await pin.toggle(find('One'), isValid);
  const held = pinned();
  world.faults.add({ path: PATH, status });
  // Otherwise the read would be answered by the fresh cache and never meet the fault.
  groupPinCache.invalidate(scope);
  // A failed read may throw for its poller; only the record it leaves matters here.
  await pin.read(isValid).catch(() => undefined);
  expect(pin.getRecord()).toMatchObject({ ...record, state: { canManage: false } });
  expect(pinned()).toBe(left ? held : undefined);
});
