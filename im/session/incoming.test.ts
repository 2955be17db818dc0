/*
 * Runs the whole incoming pipeline against a messaging world that is started once and serves all
 * the tests here. A test opens its own store and pipeline, has somebody write, waits until
 * `world.heard` holds the message, and hands it over with `receive`. It then looks at the store,
 * the notifications shown or the requests sent. Because the world lives on between tests,
 * `beforeEach` empties what they share, and whatever a test changes in the world has to be undone
 * by that test.
 */
import '@/tools/standin/startStandinForApp';
import { httpRequests } from '@/platform/http/http.node';
import {
  notificationPermission,
  shownNotifications,
} from '@/platform/notifications/notifications.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { conversationKey, type ImConversationKind } from '../model/conversationKey';
import { refreshImCapabilities } from '../requests/capabilities';
import { invalidateAllImPrivateBlocks, listImPrivateBlocks } from '../requests/privateBlocks';
import { createNativeImBusinessInbox } from './alerts/businessInbox';
import { groupChatInfoCache } from './caches/chatAccessCaches';
import { invalidateNativeImPrivateAccess } from './caches/privateCaches';
import { createNativeImProfileHydration } from './caches/profileHydration';
import { firstNativeImState } from './firstNativeImState';
import { groupMembershipScope } from './groups/groupChanges';
import { createNativeImIncoming } from './incoming';
import { createNativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { refreshNativeImConversations } from './refresh/refreshConversations';
import { captureNativeImScope } from './sessionScope';
import { messagingPayload } from './testing/signIn';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
  await world.start();
  notificationPermission.set({ status: 'granted' });
});
afterAll(() => world.end());
beforeEach(async () => {
  // Comes before the two requests below, which would otherwise still meet the failures that the
  // previous test had set up.
  world.faults.clear();
  world.heard.length = 0;
  shownNotifications.clear();
  // The caches are emptied first and filled after. The other way round, the tests would begin
  // without the permissions and blocks just read, and would take the slower ways through the
  // pipeline.
  invalidateNativeImPrivateAccess();
  await Promise.all([refreshImCapabilities(), listImPrivateBlocks(world.userId)]);
});

/** The store of the signed-in user, and the pipeline before it. */
function open() {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  // Does nothing, so the list keeps what the pipeline itself wrote; tests only look at how it was
  // called.
  const refresh = jest.fn(async () => undefined);
  writer.write({
    payload: messagingPayload(world.userId),
    refresh,
    hydrateProfiles: createNativeImProfileHydration(writer),
  });
  const inbox = createNativeImBusinessInbox(writer);
  // Opened under the user id because `accountScope` below gives undefined, and the pipeline then
  // takes the user id as the owner of the inbox.
  inbox.open(world.userId);
  const handle = createNativeImIncoming({
    writer,
    inbox,
    readRejoinedGroup: () => undefined,
    accountScope: () => undefined,
  });
  // Listens only after the session has been written, so that `changes` counts what the test brings
  // about and not the setup.
  const changes = jest.fn();
  store.subscribe(changes);
  const read = (kind: ImConversationKind, targetId: string) => {
    const key = conversationKey(kind, targetId);
    const { messages, conversations } = store.getSnapshot();
    const row = conversations.find((one) => one.key === key);
    // Without a row this stays undefined, which tells a chat that isn't in the list from one that
    // is listed with nothing unread, `[0, 0]`.
    const counts = row && [row.unreadCount, row.mentionCount];
    return { texts: messages.get(key)?.map(({ text }) => text), counts };
  };
  /** Hands over what the socket has brought, all in one go. */
  const receive = (isCurrent = () => true) => {
    // `splice(0)` empties `heard` while handing over, so no message is handled twice and a later
    // wait for one message starts from zero.
    for (const message of world.heard.splice(0)) handle(message, isCurrent);
  };
  return { store, writer, refresh, changes, read, receive };
}

/** Long enough for a request and all that follows it. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 150));
/**
 * Leaves the part after `/im/`: a path that ends in `/im/private/governance` becomes
 * `private/governance`.
 */
const paths = () => httpRequests.map(({ url }) => new URL(url).pathname.split('/im/')[1]);

test('fifty messages at once are one change of the store, one look at the mutes and one alert', async () => {
  const { friend } = world.messaging;
  const { changes, read, receive } = open();
  for (let count = 1; count <= 50; count++) friend.write(`Hi ${count}`);
  await world.until(() => world.heard.length === 50);
  // Forgets the requests made so far, so that the list checked below holds just those that follow
  // the hand-over.
  httpRequests.length = 0;
  receive();
  await world.until(() => shownNotifications.size > 0);
  // Waits on after the first notification, or a second one that comes a little later would go
  // unnoticed.
  await settle();
  expect(changes).toHaveBeenCalledTimes(1);
  expect(read('private', friend.person.userId).counts).toEqual([50, 0]);
  expect(paths()).toEqual(['private/governance', 'transport/conversations/list']);
  // A single alert stands for the whole batch, and it carries the last text, `Hi 50`.
  expect([...shownNotifications.values()]).toMatchObject([
    { title: 'Mei', body: `${friend.person.publicUid} · Hi 50`, priority: 'high' },
  ]);
});

test('fifty messages that come one by one are a few changes of the store', async () => {
  const { friend } = world.messaging;
  const { changes, read, receive } = open();
  for (let count = 1; count <= 50; count++) {
    friend.write(`Ho ${count}`);
    // Waiting for exactly one works because `receive` has emptied `heard` in the round before.
    await world.until(() => world.heard.length === 1);
    receive();
  }
  await settle();
  expect(read('private', friend.person.userId).counts).toEqual([50, 0]);
  // An upper bound and not an exact number, since how many messages fall into one change depends
  // on timing.
  expect(changes.mock.calls.length).toBeLessThan(15);
});

test.each([
  ['the capabilities are unknown', '*/im/capabilities', refreshImCapabilities],
  ['the permission can’t be read', '*/im/private/governance', async () => undefined],
])('while %s, a message is kept, and the service’s list decides', async (_case, path, prepare) => {
  const { friend } = world.messaging;
  const { refresh, read, receive } = open();
  world.faults.add({ path, status: 503 });
  // Runs once the fault is in place. In the first case the capabilities are asked for again and
  // fail; the second needs no preparation, as the fault meets the permission request that the
  // message itself sets off.
  await prepare();
  for (const text of ['One', 'Two']) friend.write(text);
  await world.until(() => world.heard.length === 2);
  receive();
  await settle();
  const { texts, counts } = read('private', friend.person.userId);
  // Both texts are in the store, but there is no row: with the permission unknown, the pipeline
  // can't say whether the chat belongs in the list.
  expect([texts, counts]).toEqual([['One', 'Two'], undefined]);
  // Two messages of unknown standing ask for the list once between them.
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(shownNotifications.size).toBe(0);
});

test('a mention counts once it is known that its sender isn’t blocked', async () => {
  const { friend, relationships } = world.messaging;
  const { id } = world.createGroup();
  const { writer, read, receive } = open();
  const mention = async (text: string) => {
    // Throws away the blocks that `beforeEach` has read. With them at hand, the mention would be
    // counted at once and nothing would be held back.
    invalidateAllImPrivateBlocks();
    friend.write(text, { in: id, mentions: [world.userId] });
    await world.until(() => world.heard.some((message) => message.text === text));
    receive();
  };
  await mention('Look');
  // One turn of the microtask queue lets the message into the store, but is too short for the
  // answer about the blocks. Hence one unread message and no mention yet.
  await Promise.resolve();
  expect(read('group', id).counts).toEqual([1, 0]);
  await world.until(() => shownNotifications.size > 0);
  expect(read('group', id).counts).toEqual([1, 1]);

  shownNotifications.clear();
  relationships.block(world.person, friend.person);
  await mention('Look here');
  await settle();
  // The blocked person's message still raises the unread count from 1 to 2, while the mention
  // count stays at 1 from before.
  expect(read('group', id).counts).toEqual([2, 1]);
  expect(shownNotifications.size).toBe(0);

  // The service goes on counting what a blocked person writes.
  const scope = captureNativeImScope(writer.getState().session);
  if (scope) await refreshNativeImConversations(writer, scope, 'none');
  expect(read('group', id).counts).toEqual([2, 0]);
  // Undone here because the same friend writes in the tests that follow.
  relationships.unblock(world.person, friend.person);
});

test('a mention keeps its mark behind another message', async () => {
  const { friend } = world.messaging;
  const { id } = world.createGroup();
  const { read, receive } = open();
  invalidateAllImPrivateBlocks();
  // Neither round waits for the blocks, so the answer for `First` may still be on its way when
  // `You` is handed over. Two unread messages and one mention must come out all the same.
  for (const text of ['First', 'You']) {
    friend.write(text, { in: id, mentions: text === 'You' ? [world.userId] : undefined });
    await world.until(() => world.heard.some((message) => message.text === text));
    receive();
  }
  await settle();
  expect(read('group', id).counts).toEqual([2, 1]);
});

test('the list is read anew once somebody is let in, on this phone or another one', async () => {
  const { refresh, receive } = open();
  world.messaging.postman.announcePrivateChange(world.person);
  await world.until(() => world.heard.length > 0);
  receive();
  // Needs no `settle`: the refresh is called before `receive` returns.
  expect(refresh).toHaveBeenCalledWith({ conversationsOnly: true });
});

test('whoever is let into a group again is no longer told that they have no access', async () => {
  const { writer, receive } = open();
  const { id } = world.createGroup();
  // The generation is part of the key. It is read from the session so that the entry planted here
  // is the very one the pipeline looks for.
  const generation = writer.getState().session.generationRef.current;
  const scope = groupMembershipScope(generation, world.userId, id);
  // Plants the denial before the message about the group is handed over, as if the user had been
  // sent away earlier.
  groupChatInfoCache.write(scope, { revision: 0, denied: true, canSendMessages: false });
  await world.until(() => world.heard.some((message) => message.targetId === id));
  receive();
  expect(groupChatInfoCache.peek(scope)).toBeUndefined();
});

test('a notice is kept and told once, however often it comes', async () => {
  const { store, refresh, receive } = open();
  const notice = { type: 'im.social.mention', title: 'Mei', body: 'Hi', postId: '7' };
  for (let time = 0; time < 2; time++) {
    world.messaging.notices.send(world.person, { ...notice, messageId: 'n1' });
  }
  // Waits for both copies, so that the test can't pass just because the second one hadn't come
  // yet.
  await world.until(() => world.heard.length === 2);
  receive();
  await settle();
  const { businessNotification, businessNotificationItems } = store.getSnapshot();
  expect(businessNotification).toEqual({ revision: 1, kind: 'social-mention' });
  expect(businessNotificationItems).toMatchObject([{ messageId: 'n1', data: { postId: '7' } }]);
  expect([...shownNotifications.keys()]).toEqual(['n1']);
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('what comes by listeners that no longer stand changes nothing', async () => {
  const { changes, receive } = open();
  let isCurrent = true;
  world.messaging.friend.write('Late');
  await world.until(() => world.heard.some(({ text }) => text === 'Late'));
  // The flag is still true at the hand-over, so the message gets past the first check. It falls
  // while the permission is being waited for, and the check after that wait has to stop the
  // message.
  receive(() => isCurrent);
  isCurrent = false;
  await settle();
  expect(changes).not.toHaveBeenCalled();
  expect(shownNotifications.size).toBe(0);
});
