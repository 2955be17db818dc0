/*
 * Drives the loading of conversations through a running chat world: messages are written on the
 * service's side, the connection is broken or the app restarted, and then the texts the store
 * holds are compared with what was written. The world is shared by the tests, while each opens the
 * app for itself and gets a new group. Texts are mostly running numbers, so a gap, a duplicate or
 * a wrong order shows up as a difference between two lists. Faults on the history path slow
 * requests down, which lets a test act while a page is being read.
 */
import '@/tools/standin/startStandinForApp';
import { captureError } from '@/api/log/captureError';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { rememberNativeImChatViewportPosition } from '@/im/storage/viewportMemory';
import { syncImGroupHistory } from '@/im/transport/syncGroupHistory';
import { httpRequests } from '@/platform/http/http.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { chatViewportKey } from '../chatViewportKey';

jest.mock('@/api/log/captureError', () => ({ captureError: jest.fn() }));

const HISTORY = '/wallet-app/v2/im/transport/messages/history';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let groupId = '';
let chats: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
// The world outlives each test, so faults, groups and recorded errors would otherwise reach the
// next one.
beforeEach(() => {
  world.faults.clear();
  groupId = world.createGroup().id;
  jest.mocked(captureError).mockClear();
});
afterEach(() => chats.end());

const markRead = () => true;
/** Each message has a time of its own, unless the test gives one. */
let time = Date.now() - 1_000_000;
const write = (text: string, at = time++) =>
  world.messaging.friend.write(text, { in: groupId, at });
/**
 * Gives texts, not numbers: numbers(3, 5) is '5', '6', '7'.
 */
const numbers = (count: number, from = 0) =>
  Array.from({ length: count }, (_, id) => `${from + id}`);
const writeMany = (count: number, from = 0) => numbers(count, from).map((text) => write(text));
/** Without the notice that the user has joined. */
const texts = (kind: ImConversationKind = 'group', targetId = groupId) =>
  chats.messagesOf(kind, targetId).flatMap(({ system, text }) => (system ? [] : [text]));
const load = (options = {}) => chats.loadConversation('group', groupId, options);
/**
 * Undefined for a chat without an entry. The loops below compare with false for that reason, and
 * go on until the start of the history is known to be reached.
 */
const hasMore = (key: string) => chats.store.getSnapshot().historyHasMore.get(key);

/**
 * The wait before `happen` matters: were the store still connected, the messages could arrive live
 * and nothing would have been missed. It returns once the app is connected again.
 */
async function loseConnection(happen: () => void): Promise<void> {
  world.messaging.realtime.close();
  await world.until(() => chats.store.getSnapshot().connection !== 'connected');
  happen();
  await world.until(() => chats.store.getSnapshot().connection === 'connected');
}

test('hundreds of messages are read back to the first, many of them of one moment', async () => {
  const start = Date.now() - 1_000_000;
  chats = await world.open(() => {
    // In each hundred, the first 45 share one time and the rest have their own: 130 gets start +
    // 100, as do 100 to 144, while 145 gets start + 145. Paging by time alone would lose or repeat
    // some of them.
    for (let id = 0; id < 300; id++) write(`${id}`, start + (id % 100 < 45 ? id - (id % 100) : id));
  });
  await load({ markRead });
  let pages = 0;
  // The limit ends a loop that makes no progress; the comparison of the texts then fails instead
  // of the test hanging.
  while (hasMore(`group:${groupId}`) !== false && pages < 30) {
    await load({ earlier: true });
    pages += 1;
  }
  expect(texts()).toEqual(numbers(300));
  expect(pages).toBeGreaterThan(5);
});

describe.each(['private', 'group'] as const)('messages that show nothing in a %s chat', (kind) => {
  let written: readonly string[] = [];
  let blank = (_count: number) => {};
  let chat: readonly [ImConversationKind, string];
  // The private case gets a new person each time, so its history holds just these 40 messages and
  // the blanks that follow.
  beforeEach(() => {
    const { people, relationships, friend } = world.messaging;
    const as = people.add('Kim');
    relationships.befriend(as, world.person);
    chat = [kind, kind === 'group' ? groupId : as.userId];
    const where = kind === 'group' ? { in: groupId } : { as, in: world.userId };
    written = numbers(40);
    for (const text of written) friend.write(text, where);
    blank = (count) => {
      for (let id = 0; id < count; id++) friend.write(' ', where);
    };
  });
  // Of the 40 written, these have to be '20' to '39', however many blanks came after them.
  const latest = () => texts(...chat).slice(-20);

  test('hide none of those before them', async () => {
    // The newest 150 messages have nothing to show, so a load that stopped at the first page would
    // leave the chat empty.
    chats = await world.open(() => blank(150));
    await chats.loadConversation(...chat, { markRead });
    expect(latest()).toEqual(written.slice(-20));
  });

  test('hide none when the chat was read ahead', async () => {
    chats = await world.open(() => blank(20));
    await chats.loadConversation(...chat, { prefetch: true });
    await chats.loadConversation(...chat, { markRead });
    expect(latest()).toEqual(written.slice(-20));
  });

  test('hide none without a connection', async () => {
    chats = await world.open(() => blank(60));
    await chats.loadConversation(...chat, { markRead });
    // With the list emptied and the connection gone, the texts can come only from what the phone
    // has stored.
    chats.writer.setMessages(new Map());
    chats.writer.write({ connection: 'reconnecting' });
    await chats.loadConversation(...chat);
    expect(latest()).toEqual(written.slice(-20));
  });

  test('hide none when the app has read the chat before', async () => {
    chats = await world.open(() => blank(45));
    await chats.loadConversation(...chat, { markRead });
    chats.end();
    // The second 45 blanks are newer than what the first run read, so the load has to get past
    // both batches, 90 in all, to the texts.
    chats = await world.open(() => blank(45));
    await chats.loadConversation(...chat, { markRead });
    expect(latest()).toEqual(written.slice(-20));
  });
});

test('what was just read is not read again, until the connection has been lost', async () => {
  chats = await world.open(() => writeMany(3));
  await load({ markRead });
  // Emptied in place, because the recording goes on in this same array.
  httpRequests.length = 0;
  await load({ markRead });
  expect(httpRequests).toEqual([]);

  // Written while disconnected, so it can't have come live: the list gets it only if the load
  // reads again.
  await loseConnection(() => write('Missed'));
  await load({ markRead });
  expect(texts()).toEqual([...numbers(3), 'Missed']);
});

test('whoever opens a chat anew doesn’t wait for a request that hangs', async () => {
  chats = await world.open(() => writeMany(3));
  world.faults.add({ path: HISTORY, delay: 2000, times: 1 });
  httpRequests.length = 0;
  let isOpen = true;
  void load({ isCurrent: () => isOpen });
  // The second load may start only once the first has sent its request, or it could itself take
  // the delay that is given once.
  await world.until(() => httpRequests.some(({ url }) => url.endsWith(HISTORY)));
  isOpen = false;
  const started = Date.now();
  await load({ markRead });
  expect(texts()).toEqual(numbers(3));
  // Well below the delay of 2000 ms, so the second load can't have waited for the first request.
  expect(Date.now() - started).toBeLessThan(1500);
});

test('a message that arrives by itself hides no gap before it', async () => {
  const { friend } = world.messaging;
  const chat = ['private', world.friendId] as const;
  const start = Date.now();
  chats = await world.open(() => void friend.write('Before', { at: start }));
  await chats.loadConversation(...chat, { markRead });
  await loseConnection(() => {
    for (let id = 0; id < 50; id++) friend.write(`${id}`, { at: start + 1 + id });
  });
  // 'Live' is now held right after 'Before', with the 50 missed messages between them. A loader
  // that took the newest held message as proof of being up to date would never ask for those.
  await world.hears(friend.write('Live', { at: start + 100 }).messageId);
  await chats.loadConversation(...chat, { markRead });
  while (hasMore(`private:${world.friendId}`) !== false) {
    await chats.loadConversation(...chat, { earlier: true });
  }
  expect(texts(...chat)).toEqual(['Before', ...numbers(50), 'Live']);
});

describe('no gap stays hidden', () => {
  let chat: readonly [ImConversationKind, string];
  let where = {};
  const sayMany = (count: number, from: number) => {
    const { friend } = world.messaging;
    for (const text of numbers(count, from)) friend.write(text, { ...where, at: time++ });
  };
  // Pages back until the service has nothing earlier, so whatever is still absent from the result
  // is a gap the app doesn't know of.
  const readAll = async () => {
    await chats.loadConversation(...chat, { markRead });
    while (hasMore(chat.join(':')) !== false) {
      await chats.loadConversation(...chat, { earlier: true });
    }
    return texts(...chat);
  };
  // The default for `saved` is taken at the call, before the app is ended, so a plain restart gets
  // the list as it last was. A test can pass an older one.
  const startAnew = async (happen = () => {}, saved = chats.store.getSnapshot().messages) => {
    chats.end();
    chats = await world.open(happen, saved);
  };
  // Each takes what should happen while the app is away, so that a test can name two of them and
  // run them one after the other.
  const happenings = {
    'a break': loseConnection,
    'a start': (happen: () => void) => startAnew(happen),
    'another account': async (happen: () => void) => {
      const { messages } = chats.store.getSnapshot();
      // The list of the first account is put back after the switch, so the restart begins with
      // messages that were held before it.
      chats.switchAccount();
      chats.writer.setMessages(messages);
      await world.restart(happen);
    },
  };

  beforeEach(async () => {
    const { people, relationships } = world.messaging;
    const as = people.add(`Ona ${time}`);
    relationships.befriend(as, world.person);
    chat = ['private', as.userId];
    where = { as, in: world.userId };
    chats = await world.open(() => sayMany(5, 0));
    await chats.loadConversation(...chat, { markRead });
  });

  test.each([
    ['a break', 'a break'],
    ['a break', 'a start'],
    ['a break', 'another account'],
    ['a start', 'a break'],
    ['a start', 'a start'],
  ] as const)('by a message that arrived between %s and %s', async (first, second) => {
    // The first event leaves 5 to 54 missed, and 55 then arrives live behind that gap. The second
    // event adds nothing, but must not make the app forget that the gap is there: 5 + 50 + 1 gives
    // the 56 expected.
    await happenings[first](() => sayMany(50, 5));
    sayMany(1, 55);
    await world.until(() => texts(...chat).includes('55'));
    await happenings[second](() => {});
    expect(await readAll()).toEqual(numbers(56));
  });

  test('when the app ended before it had saved what it read', async () => {
    // Taken before the break, so the restart puts back a list of five although the app had already
    // read beyond them. What it noted about its reading must not count for more than the messages
    // it holds.
    const saved = chats.store.getSnapshot().messages;
    await loseConnection(() => sayMany(50, 5));
    await chats.loadConversation(...chat, { markRead });
    await startAnew(() => {}, saved);
    expect(await readAll()).toEqual(numbers(55));
  });

  // Stores the place by the message's id, so the message has to be in the list at this time.
  const readAt = (text: string) => {
    const place = chatViewportKey({ kind: chat[0], targetId: chat[1] }, world.userId);
    const message = chats.messagesOf(...chat).find((one) => one.text === text);
    rememberNativeImChatViewportPosition(place, message?.id);
  };

  test('and nothing vanishes to which the user scrolls while the chat is being read', async () => {
    sayMany(30, 5);
    await world.until(() => texts(...chat).includes('34'));
    await startAnew();
    world.faults.add({ path: HISTORY, delay: 100, times: 1 });
    const loading = chats.loadConversation(...chat, { markRead });
    // The scroll has to come after the request has left, while the page is delayed; a place stored
    // earlier would be known from the start of the load.
    await world.until(() => httpRequests.at(-1)?.url.endsWith(HISTORY) === true);
    readAt('8');
    await loading;
    // '8' lies far above the newest 20, '15' to '34', so cutting the list down to the latest page
    // would take it from under the user.
    expect(texts(...chat)).toEqual(numbers(35));
  });

  test.each([
    ['leaves', async () => {}],
    ['clears another chat', () => chats.clearConversationHistory('private', world.friendId)],
  ])('when the user reads far up, and %s while the rest is being read', async (_, leave) => {
    readAt('1');
    await loseConnection(() => sayMany(250, 5));
    world.faults.add({ path: HISTORY, delay: 30 });
    let isOpen = true;
    const options = { markRead, recoverHead: true };
    const loading = chats.loadConversation(...chat, { ...options, isCurrent: () => isOpen });
    // The newest message is there, but the delay keeps the older ones still on their way. Leaving
    // now breaks the load off with a gap between '4' and what has been read.
    await world.until(() => texts(...chat).includes('254'));
    isOpen = false;
    await loading;
    // Clearing one chat must not wipe what is remembered about the gap in this one.
    await leave();
    await chats.loadConversation(...chat, options);
    expect(await readAll()).toEqual(numbers(255));
  });

  test('in a group, when the user reads far up, and the app ended before it had saved', async () => {
    chat = ['group', groupId];
    where = { in: groupId };
    sayMany(5, 0);
    await chats.loadConversation(...chat, { markRead });
    // The stored place is near the start, far above the newest page, and the saved list ends at
    // '4'. The 50 messages of the break are missing from it after the restart.
    readAt('1');
    const saved = chats.store.getSnapshot().messages;
    await loseConnection(() => sayMany(50, 5));
    await chats.loadConversation(...chat, { markRead });
    await startAnew(() => {}, saved);
    expect(await readAll()).toEqual(numbers(55));
  });

  test('in a busy group, when earlier messages are asked for before all changes are there', async () => {
    chat = ['group', groupId];
    where = { in: groupId };
    sayMany(300, 0);
    await chats.loadConversation(...chat, { markRead });
    for (let page = 0; page < 3; page++) await load({ earlier: true });
    readAt('250');
    // The app comes back with a place at '250' and 200 new messages, 300 to 499, that it has yet
    // to catch up with.
    await startAnew(() => sayMany(200, 300));
    await load({ prefetch: true });
    const [first] = texts();
    await load({ earlier: true });
    await load({ earlier: true });
    // Asking for earlier messages has to move the start of the list up even though its end isn't
    // complete yet.
    expect(Number(texts()[0])).toBeLessThan(Number(first));
    await load({ markRead });
    expect(texts().at(-1)).toBe('499');
    expect(await readAll()).toEqual(numbers(500));
  });

  test('by an own message that was sent while the connection was silently dead', async () => {
    const { realtime } = world.messaging;
    // The app gets no sign of the break, so the 50 messages are missed while it still takes itself
    // for connected. 'Own' then joins the list behind a gap that no reconnection has announced.
    realtime.fallSilent();
    sayMany(50, 5);
    await chats.sendText(...chat, 'Own');
    await loseConnection(() => realtime.speak());
    expect(await readAll()).toEqual([...numbers(55), 'Own']);
  });
});

test('a page survives recalls in this chat and others, and what arrives meanwhile stays', async () => {
  const { friend } = world.messaging;
  const other = friend.write('Elsewhere').messageId;
  // The last of the five, '4', which is to vanish from the texts below.
  const recalled = writeMany(5)[4]?.messageId ?? '';
  chats = await world.open();
  world.faults.add({ path: HISTORY, delay: 60, times: 2 });
  const loading = load({ markRead });
  // The first recall comes about 20 ms into a page that is delayed by 60 ms. The second, and
  // 'New', come some 60 ms later, when the first delay is over.
  await new Promise((resolve) => setTimeout(resolve, 20));
  friend.recall(other);
  await new Promise((resolve) => setTimeout(resolve, 60));
  friend.recall(recalled, groupId);
  await world.hears(write('New').messageId);
  await loading;
  expect(chats.store.getSnapshot().error).toBeNull();
  expect(texts()).toEqual([...numbers(4), 'New']);
  // The recalled message keeps its place in the list, but no longer counts among the texts.
  expect(chats.messagesOf('group', groupId).some(({ recalled }) => recalled)).toBe(true);
  expect(captureError).not.toHaveBeenCalled();
});

test('a group catches up with all that happened, and starts anew when the service has to', async () => {
  const { friend, chats: service } = world.messaging;
  const [first] = writeMany(10);
  chats = await world.open();
  await load({ markRead });
  await loseConnection(() => {
    friend.recall(first?.messageId ?? '', groupId);
    writeMany(100, 10);
    friend.write('You!', { in: groupId, mentions: [world.userId], at: time++ });
  });
  await chats.refresh();
  expect(chats.rowOf('group', groupId)?.mentionCount).toBe(1);
  await load({ markRead });
  // '0' was recalled, so the row runs from '1' to '109' without a gap, though 100 messages came
  // during the break.
  expect(texts()).toEqual([...numbers(109, 1), 'You!']);
  expect(chats.rowOf('group', groupId)?.unreadMentions?.map(({ text }) => text)).toEqual(['You!']);

  await loseConnection(() => {
    writeMany(30, 200);
    // With its cursor refused, the group can't continue from where it was. The old messages are
    // dropped and the list holds the newest 20 of the 30 written, '210' to '229'.
    service.refuseCursors();
  });
  await load({ markRead });
  expect(texts()).toEqual(numbers(20, 210));
});

test('a group is whole after a restart, though the list was saved before its last changes', async () => {
  chats = await world.open(() => writeMany(3));
  await load({ markRead });
  const saved = chats.store.getSnapshot().messages;
  await loseConnection(() => write('Missed', Date.now()));
  await load({ markRead });
  await world.hears(write('Live', Date.now() + 1).messageId);
  chats.end();
  chats = await world.open();
  // This list knows neither 'Missed' nor 'Live', while the app had already received both before it
  // ended. The load has to bring them back all the same.
  chats.writer.setMessages(saved);
  await load({ markRead });
  expect(texts()).toEqual([...numbers(3), 'Missed', 'Live']);
});

test('what was stored long ago hides no gap before what is held after a restart', async () => {
  const { friend, people, relationships } = world.messaging;
  const as = people.add('Lee');
  relationships.befriend(as, world.person);
  const chat = ['private', as.userId] as const;
  const start = Date.now();
  const say = (text: string, at: number) => friend.write(text, { as, in: world.userId, at });
  chats = await world.open(() => void say('Long ago', start));
  await chats.loadConversation(...chat, { markRead });
  await loseConnection(() => numbers(30).forEach((text, id) => void say(text, start + 10 + id)));
  // From here the list holds nothing, while 'Long ago' was read earlier. 'Live' then comes in
  // alone, and the 30 messages between the two have never been read.
  chats.writer.setMessages(new Map());
  await world.hears(say('Live', start + 50).messageId);
  await world.until(() => texts(...chat).includes('Live'));
  const saved = chats.store.getSnapshot().messages;
  chats.end();

  chats = await world.open();
  chats.writer.setMessages(saved);
  // Another break without news: it must not pass for proof that nothing is missing between 'Long
  // ago' and 'Live'.
  await loseConnection(() => {});
  await chats.loadConversation(...chat, { markRead });
  while (hasMore(`private:${as.userId}`) !== false) {
    await chats.loadConversation(...chat, { earlier: true });
  }
  expect(texts(...chat)).toEqual(['Long ago', ...numbers(30), 'Live']);
});

test('a group shows the changes that a run has stored which was broken off', async () => {
  chats = await world.open(() => writeMany(3));
  await load({ markRead });
  await loseConnection(() => write('Missed', Date.now()));
  // Fetches the changes without the loader, so the list isn't told of them. The next load must not
  // conclude from the advanced state that there is nothing to show.
  await syncImGroupHistory(groupId, world.userId, () => true, jest.fn());
  await load({ markRead });
  expect(texts()).toEqual([...numbers(3), 'Missed']);
});

test('whoever is taken back into a group misses nothing of what was written meanwhile', async () => {
  const { desk, groups } = world.messaging;
  const group = groups.get(groupId);
  chats = await world.open(() => write('Before'));
  await load({ markRead });
  desk.leave(world.person, group);
  write('Without you');
  desk.admit(world.person, group);
  // No load is called after the return, so being admitted has to be enough to bring the message.
  await world.until(() => texts().includes('Without you'));
  expect(texts()).toEqual(['Before', 'Without you']);
});

test('a chat shows what this phone has without a connection, and loads once there is one', async () => {
  chats = await world.open(() => writeMany(60));
  await load();
  chats.writer.setMessages(new Map());
  chats.writer.write({ connection: 'reconnecting' });
  await load();
  // The newest 20 of the 60, '40' to '59', come from the phone.
  expect(texts()).toEqual(numbers(20, 40));
  write('New');
  // Nobody calls load again: the chat that was opened without a connection has to catch up by
  // itself.
  chats.writer.write({ connection: 'connected' });
  await world.until(() => texts().includes('New'));
});

test('without a connection, a chat whose last page is full offers nothing before it', async () => {
  const { people, relationships, friend } = world.messaging;
  const as = people.add('Mirabel');
  relationships.befriend(as, world.person);
  chats = await world.open(() => {
    for (let id = 0; id < 40; id++) {
      // Ten texts followed by 30 blanks: the last page is full of messages that show nothing, and
      // a full page alone would suggest that there is more.
      friend.write(id < 10 ? `${id}` : ' ', { as, in: world.userId, at: time++ });
    }
  });
  await chats.loadConversation('private', as.userId, { markRead });
  chats.writer.setMessages(new Map());
  chats.writer.write({ connection: 'reconnecting' });
  await chats.loadConversation('private', as.userId);
  expect(texts('private', as.userId)).toEqual(numbers(10));
  expect(hasMore(`private:${as.userId}`)).toBe(false);
});

test('reading a private chat clears its number, with one mark under way at a time', async () => {
  const { friend } = world.messaging;
  const chat = ['private', world.friendId] as const;
  chats = await world.open(() => friend.read());
  for (let id = 0; id < 5; id++) friend.write(`${id}`);
  await world.hears(friend.write('Last').messageId);
  await chats.refresh();
  expect(chats.rowOf(...chat)?.unreadCount).toBeGreaterThan(5);
  httpRequests.length = 0;
  // The callback says that the reader has gone, so the mark is refused before any request is sent.
  expect(await chats.markConversationRead(...chat, Date.now(), () => false)).toBe(false);
  expect(httpRequests).toEqual([]);
  const marks = Array.from({ length: 10 }, (_, id) =>
    chats.markConversationRead(...chat, Date.now() + id, markRead),
  );
  expect(await Promise.all(marks)).not.toContain(false);
  // Ten marks at once may cost two requests at most, yet each has to report success.
  expect(httpRequests.length).toBeLessThan(3);
  expect(chats.rowOf(...chat)?.unreadCount).toBe(0);
  // Read from the service again, so the zero isn't just what the app assumed.
  await chats.refresh();
  expect(chats.rowOf(...chat)?.unreadCount).toBe(0);
});

test.each(['private', 'group'] as const)(
  'a %s chat of the last account never shows, whenever the account changes',
  async (kind) => {
    const targetId = kind === 'group' ? groupId : world.friendId;
    const where = { in: kind === 'group' ? groupId : undefined };
    for (const text of numbers(25)) world.messaging.friend.write(text, where);
    let isDone = false;
    // Each round lets one more turn of the event loop pass before the account changes, so the
    // switch falls at a later point of the load each time. The rounds end when the load finishes
    // before the wait does.
    for (let turns = 0; !isDone; turns++) {
      chats = await world.open();
      const loading = chats.loadConversation(kind, targetId, { markRead });
      // Chains the turns one after another: with `turns` at 3, three immediates follow each other,
      // and with 0 the switch comes almost at once.
      const waiting = Array.from({ length: turns }).reduce<Promise<unknown>>(
        (turn) => turn.then(() => new Promise(setImmediate)),
        Promise.resolve(),
      );
      isDone = await Promise.race([loading.then(() => true), waiting.then(() => false)]);
      chats.switchAccount();
      await loading;
      const { messages, conversations, historyHasMore, loadingConversationKeys, error } =
        chats.store.getSnapshot();
      // Whatever the broken load still had under way must write nothing into the emptied store,
      // not even an error or a loading mark.
      expect([messages.size, conversations.length, historyHasMore.size]).toEqual([0, 0, 0]);
      expect([loadingConversationKeys.size, error]).toEqual([0, null]);
      chats.end();
    }
  },
  60_000,
);
