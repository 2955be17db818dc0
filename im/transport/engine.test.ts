/*
 * Runs the messaging engine against a simulated service and checks recalls, reactions, chat
 * settings, refused content and the return of a lost connection. One world serves all tests and is
 * restarted before each. A test acts as the friend or disturbs the connection, then waits with
 * `world.hears` or `world.until`, because what the service sends arrives later. The first import
 * has to stay first: it is run for its effect, before the engine's modules are loaded.
 */
import '@/tools/standin/startStandinForApp';
import { captureError } from '@/api/log/captureError';
import { ImMessageType } from '@/im/model/imEnums';
import { getImSession } from '@/im/requests/bootstrap';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { subscribeImCallSignals } from './callSignals';
import { subscribeImReactionChange, subscribeImTransportResync } from './controls';
import {
  getImConversationMuted,
  removeImConversation,
  setImConversationMuted,
} from './conversationOperations';
import { getImConversations } from './conversations';
import {
  connectImEngine,
  disconnectImEngine,
  getImSessionUserId,
  isImReady,
  prepareImEngine,
} from './engine';
import { getImMessages } from './history';
import { getImMessageByUid, recallImMessage, setImConversationPinned } from './messageActions';
import { createImText, sendImMessage } from './sending';

// Replaced so that the tests can count what the engine reports.
jest.mock('@/api/log/captureError', () => ({ captureError: jest.fn() }));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let friendId = '';
/**
 * Sends a private text from the user to the friend. Both ids are read when it is called, as they
 * are known only after `beforeAll`.
 */
const write = (text: string) => {
  const { userId } = world;
  const request = { kind: 'private', targetId: friendId, senderUserId: userId, text } as const;
  return sendImMessage(createImText(request), userId);
};
/** The command that the service sends when the friend takes a message back. */
const tellOfRecall = (messageUId: string) =>
  world.messaging.postman.control(world.person, friendId, 'PERSON', friendId, {
    objectName: 'RC:RcCmd',
    content: { messageUId },
  });
/**
 * The texts of up to 20 messages, the newest first.
 */
const newest = async (kind: 'private' | 'group', targetId: string) =>
  (await getImMessages(kind, targetId, 0, 20, 'local-remote', world.userId)).map(
    ({ text }) => text,
  );

beforeAll(async () => {
  world = await startEngineWorld();
  friendId = world.messaging.friend.person.userId;
});
afterAll(() => world.end());
beforeEach(async () => {
  // Comes before the restart, which an outage left over from a failed test could otherwise hinder.
  world.faults.clear();
  await world.restart();
  // Comes last, so that reports made during the restart don't count.
  jest.mocked(captureError).mockClear();
});

test('a message that is taken back is gone on both sides, however often that is told', async () => {
  const { friend } = world.messaging;
  const own = await write('Mine');
  const recalled = await recallImMessage(own, world.userId);
  expect(recalled).toMatchObject({ messageType: ImMessageType.RECALL, text: '' });
  expect(friend.messages().at(-1)?.recalled).toBe(true);

  const { messageId } = friend.write('Secret');
  await world.hears(messageId);
  const reasons: string[] = [];
  const unsubscribe = subscribeImTransportResync((reason) => reasons.push(reason));
  friend.recall(messageId);
  for (let time = 0; time < 12; time++) tellOfRecall(messageId);
  friend.recall(friend.write('Never seen').messageId);
  // One recall, twelve repeated commands and the recall of another message: 1 + 12 + 1 = 14. Each
  // asks for a resync, whether or not it changes a message.
  await world.until(() => reasons.length === 14);
  unsubscribe();
  const { messageType, originalMessage } = getImMessageByUid(messageId, world.userId);
  expect(messageType).toBe(ImMessageType.RECALL);
  expect(originalMessage?.text).toBe('Secret');
  // A repeated command must not wrap the recalled copy once more; the original stays one step
  // away.
  expect(originalMessage?.originalMessage).toBeUndefined();
  expect(captureError).not.toHaveBeenCalled();
  expect(await newest('private', friendId)).not.toContain('Secret');
});

test("a friend can't take back what the user wrote", async () => {
  const { messageUId = '' } = await write('Promised');
  tellOfRecall(messageUId);
  // Written after the command, so once it is heard the command has had its turn.
  await world.hears(world.messaging.friend.write('Next').messageId);
  expect(getImMessageByUid(messageUId, world.userId).text).toBe('Promised');
});

test('the longest message can be taken back, too', async () => {
  const { friend } = world.messaging;
  // JSON escapes each quote with a second character, so 32,000 of them take 64,000. A recalled
  // copy that carried the text more than once would grow accordingly.
  const { messageId } = friend.write('"'.repeat(32_000));
  await world.hears(messageId);
  // The recalled copy has the same id. Without emptying the list, the next wait would be satisfied
  // by the first delivery.
  world.heard.length = 0;
  friend.recall(messageId);
  await world.hears(messageId);
  expect(getImMessageByUid(messageId, world.userId).messageType).toBe(ImMessageType.RECALL);
});

test('reactions and calls reach their own listeners, and no chat', async () => {
  const { friend } = world.messaging;
  const { messageUId: messageId = '' } = await write('Nice');
  // Removes what the user's own message left here, so that the last check sees only what the
  // reaction and the call cause.
  world.heard.length = 0;
  const events: unknown[] = [];
  const subscriptions = [
    subscribeImReactionChange((change) => events.push(change)),
    subscribeImCallSignals(() => events.push('call')),
  ];
  friend.react(messageId, 'like');
  friend.send('call.signal', {});
  await world.until(() => events.length === 2);
  for (const end of subscriptions) end();
  expect(events).toEqual([{ targetId: friendId, conversationType: 'PERSON', messageId }, 'call']);
  expect(world.heard).toEqual([]);
});

test("a chat's settings hold, and all who ask for the list at once share one request", async () => {
  const group = world.createGroup();
  const chat = ['group', group.id] as const;
  // A guard that never objects, since no change of login is tested here.
  const guard = { requireCurrent: () => undefined };
  await setImConversationPinned(...chat, true, world.userId);
  await setImConversationMuted(...chat, true, guard);
  expect(await getImConversationMuted(...chat, guard)).toBe(true);

  // Forgets the requests for the settings above, so only the two calls below are counted.
  httpRequests.length = 0;
  const [[first], list] = await Promise.all([getImConversations(), getImConversations()]);
  expect(first).toMatchObject({ targetId: group.id, top: true, notificationLevel: 1 });
  // The very same object, not just an equal one: both callers got the result of one request.
  expect(list[0]).toBe(first);
  expect(httpRequests).toHaveLength(1);

  await removeImConversation(...chat, guard);
  expect(await getImConversationMuted(...chat, guard)).toBe(false);
});

test('a hostile message costs nobody more than itself', async () => {
  const { friend } = world.messaging;
  const group = world.createGroup();
  const where = { in: group.id };
  for (let id = 0; id < 25; id++) friend.write(`${id}`, where);
  let content: Record<string, unknown> = { content: 'Boom' };
  // Ends up as 21 objects inside one another, the innermost holding the text.
  for (let depth = 0; depth < 20; depth++) content = { content };
  friend.send('RC:TxtMsg', content, where);

  const chats = await getImConversations();
  // The chat stays in the list with all 26 messages counted, 25 plain and one refused; only its
  // last message is left out.
  expect(chats.find(({ targetId }) => targetId === group.id)).toMatchObject({
    unreadCount: 26,
    lastMessage: undefined,
  });
  // The texts from 24 down to 5: the refused message takes nothing from its neighbours.
  expect((await newest('group', group.id)).slice(0, 20)).toEqual(
    Array.from({ length: 20 }, (_, id) => `${24 - id}`),
  );
  friend.send('RC:TxtMsg', content, where);
  await world.hears(friend.write('Next', where).messageId);
  // The list, the history and a second such message all meet this content, yet it is reported
  // once.
  expect(captureError).toHaveBeenCalledTimes(1);
});

describe('the connection', () => {
  /** The heartbeats on both sides are the test's. */
  beforeEach(async () => {
    // Leaves interval timers to the test, while timeouts, the clock and microtasks stay real.
    // Sockets and waits therefore go on by themselves, and only the heartbeats have to be moved by
    // hand.
    jest.useFakeTimers({
      doNotFake: [
        'Date',
        'nextTick',
        'performance',
        'setImmediate',
        'setTimeout',
        'clearTimeout',
        'queueMicrotask',
      ],
    });
    // The restart of the outer `beforeEach` came before the timers were faked. Only a connection
    // started from here on has intervals that the test can advance.
    await world.restart();
  });
  afterEach(() => jest.useRealTimers());

  test.each([
    ['is cut', () => world.messaging.realtime.close()],
    [
      'loses its lease',
      () => {
        world.messaging.realtime.endLeases();
        jest.advanceTimersByTime(1000);
      },
    ],
    [
      'falls silent',
      () => {
        world.messaging.realtime.fallSilent();
        jest.advanceTimersByTime(50_000);
        world.messaging.realtime.speak();
      },
    ],
  ])('%s: the app hears of it when it is back, and reads what it missed', async (_name, lose) => {
    const { friend, realtime } = world.messaging;
    // Subscribes before the connection is lost, so that a quick return can't be missed.
    const back = new Promise<void>((resolve) => {
      const unsubscribe = subscribeImTransportResync(() => {
        unsubscribe();
        resolve();
      });
    });
    lose();
    // The friend writes only when the service no longer sees the user. The message then can't
    // arrive live and has to be read after the return.
    await world.until(() => !realtime.isConnected(world.userId));
    friend.write('Missed');
    await back;
    expect(isImReady(world.userId)).toBe(true);
    expect((await getImConversations())[0]?.lastMessage?.text).toBe('Missed');
  });

  test('taken over by another login: it comes back when the app connects anew', async () => {
    world.messaging.realtime.kick();
    await world.until(() => !isImReady(world.userId));
    // Nothing brings the connection back by itself after a takeover; the app has to start again.
    await world.start();
    await world.hears(world.messaging.friend.write('Here').messageId);
  });

  // Ten minutes fast and ten minutes slow.
  test.each([600_000, -600_000])('works with a clock that is %i ms off', async (wrongBy) => {
    advanceClock(wrongBy);
    await world.restart();
    const { messageId } = world.messaging.friend.write('Now');
    await world.hears(messageId);
    expect(await newest('private', friendId)).toContain('Now');
    // The shifted clock would otherwise carry over into the next test.
    advanceClock(-wrongBy);
  });

  test('tries on when somebody asks for it with a lease that has ended', async () => {
    const { friend, realtime } = world.messaging;
    // Taken before the outage and used for both connects below, when its lease has long ended.
    const { payload } = await getImSession();
    const outage = { path: '/wallet-app/*', status: 0 };
    world.faults.add(outage);
    realtime.close();
    await world.until(() => !isImReady(world.userId));
    // Moves the clock on by 400 seconds, past the end of the lease.
    advanceClock(400_000);
    await expect(connectImEngine(payload)).rejects.toThrow();
    world.faults.clear();
    // No new call is made here: the connect above was rejected, but its attempts went on and
    // succeed once the outage is over.
    await world.until(() => isImReady(world.userId));
    realtime.close();
    await world.until(() => !isImReady(world.userId));
    await connectImEngine(payload);
    await world.hears(friend.write('Here').messageId);
    advanceClock(-400_000);
  });

  test('what was asked for before a disconnect brings nobody back', async () => {
    // Neither this nor the sending is awaited, so the disconnect comes while both are still under
    // way.
    const preparation = prepareImEngine({ userId: world.userId });
    const sending = write('Too late');
    disconnectImEngine();
    await expect(preparation).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
    await expect(sending).rejects.toThrow();
    // The late answers must not have restored the session either.
    expect(getImSessionUserId()).toBeNull();
    expect(isImReady(world.userId)).toBe(false);
  });
});
