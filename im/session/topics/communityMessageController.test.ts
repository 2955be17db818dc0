/*
 * Plays whole conversations between a `CommunityMessageController` and a fake service, under fake
 * timers. `startTalk` holds what outlives a controller: the service's log, the message kept on the
 * phone and the current rights. `open` puts a new controller on top of them. The ports go through
 * `wait`, which counts the waits, lets a test step in through `onWait` and throws what `fail`
 * holds for that port. Tests then compare `texts`, what the service has, with `shown`, what the
 * user sees.
 */
import { AppBusinessError } from '@/api/http/errors';
import type {
  CommunityMessage,
  CommunityMessagePayload,
  CommunityPendingMessage,
} from '@/im/model/topics/communityMessages';
import { CommunityMessageController } from './communityMessageController';
import type { CommunityMessagePorts } from './communityMessagePorts';

const conversation = { conversationType: 'CHANNEL', targetId: 't1' } as const;
const write = (content: string): CommunityMessagePayload => ({
  objectName: 'RC:TxtMsg',
  content: { content },
});
const refuse = (code: number) =>
  new AppBusinessError(code, 'Refused', { requestName: 'im', method: 'POST', url: '/' });
/**
 * The async form lets promise callbacks run between timers. A poll needs several of them before it
 * sets the next timer.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** A conversation with its service and the phone's record; something may happen at each wait. */
function startTalk() {
  /** What happened there, the oldest first; a message that changes comes again. */
  const log: CommunityMessage[] = [];
  const talk = {
    log,
    kept: null as CommunityPendingMessage | null,
    rights: 0,
    reads: 0,
    waits: 0,
    // Called with the number of the wait, counted from 1 across the ports of this talk, so a test
    // can strike at one exact moment.
    onWait: (_wait: number) => {},
    fail: {} as { -readonly [Port in keyof CommunityMessagePorts]?: Error },
    chat: undefined as unknown as CommunityMessageController,
    texts: () => log.map(({ content }) => content.content),
    // The newest message comes first here, while `texts` has the oldest first.
    shown: () => talk.chat.snapshot().messages.map(({ content }) => content.content),
    // Ids and sequence follow the place in the log: the first message is `m1` with sequence '1',
    // and its default client id is `c0`, as the length is read before the push.
    say: (content: string, clientMessageId = `c${log.length}`, senderId = 'friend') => {
      const message = {
        ...conversation,
        messageId: `m${log.length + 1}`,
        clientMessageId,
        senderId,
        sequence: String(log.length + 1),
        content: { content },
      };
      log.push(message);
      return message;
    },
    open: () => {
      const rights = talk.rights;
      // The ports remember the rights of this moment. Once `talk.rights` goes up, `current()` is
      // false for this controller for good.
      talk.chat = new CommunityMessageController(conversation, createPorts(rights));
      talk.chat.setActive(true);
    },
  };

  async function wait(port: keyof CommunityMessagePorts, signal?: AbortSignal): Promise<void> {
    talk.waits += 1;
    talk.onWait(talk.waits);
    await Promise.resolve();
    // Looked at after the pause, so an abort that `onWait` itself brings about already stops this
    // call.
    if (signal?.aborted) throw new Error('Aborted');
    const failure = talk.fail[port];
    if (failure) throw failure;
  }

  const createPorts = (rights: number): CommunityMessagePorts => ({
    current: () => talk.rights === rights,
    isSameUser: () => true,
    history: async ({ afterCursor, beforeCursor, limit }, signal) => {
      talk.reads += 1;
      // One wait before the page is cut and one after it: a disturbance can come before the
      // service looks, or while its answer is on the way.
      await wait('history', signal);
      // Cursors are places in the log. With 230 messages, a limit of 30 and no cursor, the page is
      // `slice(200, 230)`, and '200' leads further back. A page after a cursor runs to the end of
      // the log, whatever the limit.
      const end = Number(beforeCursor ?? log.length);
      const start = Number(afterCursor ?? Math.max(0, end - limit));
      const page = {
        messages: log.slice(start, end),
        hasMore: afterCursor === undefined && start > 0,
        nextAfterCursor: String(end),
        nextBeforeCursor: start > 0 ? String(start) : undefined,
        clearSequence: '0',
        readSequence: '0',
      };
      await wait('history', signal);
      return page;
    },
    send: async ({ content, clientMessageId }, signal) => {
      await wait('send', signal);
      // A message with a known client id is not logged twice, so a repeat after a lost answer gets
      // the first one back.
      const sent =
        log.find((message) => message.clientMessageId === clientMessageId) ??
        talk.say(String(content.content), clientMessageId, 'me');
      // A failure or abort here comes after the message was logged: it has arrived, but its sender
      // doesn't know.
      await wait('send', signal);
      return sent;
    },
    read: () => wait('read'),
    mutate: () => wait('mutate'),
    load: async () => {
      await wait('load');
      return talk.kept;
    },
    reserve: async (message) => {
      await wait('reserve');
      // A second message can't take the place of one still kept, so a controller that forgets to
      // clear its record fails its next send.
      if (talk.kept) throw new Error('COMMUNITY_PENDING_DIFFERENT_INTENT');
      talk.kept = message;
      return message;
    },
    clear: async (id) => {
      await wait('clear');
      if (talk.kept?.id === id) talk.kept = null;
    },
    discard: async () => {
      await wait('discard');
      talk.kept = null;
    },
    remember: () => undefined,
    report: () => undefined,
  });
  return talk;
}

beforeEach(() => jest.useFakeTimers());

describe('one message arrives, and the chat goes on, though in the middle', () => {
  const disturb = {
    'the user leaves and comes back': ({ chat }: ReturnType<typeof startTalk>) => {
      chat.setActive(false);
      chat.setActive(true);
    },
    'the user leaves for a while': ({ chat }: ReturnType<typeof startTalk>) => {
      chat.setActive(false);
      setTimeout(() => chat.setActive(true), 5000);
    },
    'their rights change': (talk: ReturnType<typeof startTalk>) => {
      // The rights must change first: `revokeStaleAccess` returns at once while `current()` is
      // still true. The new controller then starts from the same log and kept message.
      talk.rights += 1;
      talk.chat.revokeStaleAccess();
      talk.open();
    },
  };

  test.each(Object.entries(disturb))('%s', async (_name, happen) => {
    let isReached = true;
    // Plays the same talk again and again, disturbed at wait 1, then 2, and so on. It ends after a
    // run with fewer waits than `moment`, which went undisturbed and must come out the same.
    for (let moment = 1; isReached; moment += 1) {
      const talk = startTalk();
      talk.say('Hello');
      isReached = false;
      talk.onWait = (wait) => {
        if (wait !== moment) return;
        isReached = true;
        happen(talk);
      };
      talk.open();
      for (const text of ['One', 'Two']) {
        void talk.chat.send(write(text));
        await pass(60_000);
        // What the user sees decides what they do: the text is still in the field, or waits below the list.
        if (talk.chat.snapshot().pending) void talk.chat.retry();
        else if (!talk.texts().includes(text)) void talk.chat.send(write(text));
        await pass(60_000);
      }
      // `moment` is compared with itself so that a failure shows at which wait the run was
      // disturbed.
      expect([moment, talk.texts(), talk.shown(), talk.kept]).toEqual([
        moment,
        ['Hello', 'One', 'Two'],
        ['Two', 'One', 'Hello'],
        null,
      ]);
      // Stops the polling of this run, whose timers would otherwise go on during the next one.
      talk.chat.setActive(false);
    }
  });
});

test('a message whose answer was lost can be given up when its repeat is refused', async () => {
  const talk = startTalk();
  talk.open();
  // Lets the first load end. Until the state is hydrated, `send` returns false without trying.
  await pass(0);
  talk.fail.send = new Error('Network request failed');
  expect(await talk.chat.send(write('One'))).toBe(false);
  talk.fail.send = refuse(40002);
  expect(await talk.chat.retry()).toBe(false);
  // 'One' still waits, so 'Two' is turned away before anything is sent, and the pending message
  // stays as it was.
  expect(await talk.chat.send(write('Two'))).toBe(false);
  expect(talk.chat.snapshot().pending?.payload).toEqual(write('One'));
  await talk.chat.discard();
  talk.fail = {};
  expect(await talk.chat.send(write('Two'))).toBe(true);
  expect(talk.texts()).toEqual(['Two']);
});

test('a first try that is refused for good comes back to its writer', async () => {
  const talk = startTalk();
  talk.open();
  await pass(0);
  talk.fail.send = refuse(40002);
  expect(await talk.chat.send(write('One'))).toBe(false);
  const { pending, rejected } = talk.chat.snapshot();
  expect([pending, rejected?.payload, talk.kept]).toEqual([null, write('One'), null]);
});

test('only a history that is refused shuts the chat, until the user looks again', async () => {
  const talk = startTalk();
  const message = talk.say('Hello');
  talk.open();
  await pass(0);
  // A refused removal sets an error but leaves the chat open and its list in place.
  talk.fail.mutate = refuse(40001);
  await talk.chat.mutate('revoke', message);
  expect(talk.chat.snapshot()).toMatchObject({
    denied: false,
    error: 'community.messages.requestFailed',
  });
  talk.fail.history = refuse(50000);
  await pass(60_000);
  expect([talk.shown(), talk.chat.snapshot().denied]).toEqual([['Hello'], false]);

  talk.fail.history = refuse(40004);
  await pass(120_000);
  expect(talk.chat.snapshot()).toMatchObject({ messages: [], denied: true });
  talk.fail = {};
  const { reads } = talk;
  await pass(60_000);
  // While `denied` holds, no timer is set, so even a service that works again isn't asked until
  // `refresh` lifts it.
  expect(talk.reads).toBe(reads);
  await talk.chat.refresh();
  expect(talk.shown()).toEqual(['Hello']);
});

test('a quiet chat asks ever less often and redraws nothing, and one that nobody sees never asks', async () => {
  const talk = startTalk();
  talk.say('Hello');
  talk.open();
  await pass(120_000);
  const draw = jest.fn();
  talk.chat.subscribe(draw);
  talk.reads = 0;
  await pass(60_000);
  // Three to five reads a minute mean one about every 12 to 20 seconds.
  expect(talk.reads).toBeGreaterThanOrEqual(3);
  expect(talk.reads).toBeLessThanOrEqual(5);
  // A poll that finds nothing new publishes values equal to those in the store, and `#publish`
  // drops them.
  expect(draw).not.toHaveBeenCalled();
  talk.chat.setActive(false);
  talk.reads = 0;
  await pass(120_000);
  expect(talk.reads).toBe(0);
});

test('older messages are read back to a full list, which new ones join once its end is shown again', async () => {
  const talk = startTalk();
  for (let number = 1; number <= 230; number += 1) talk.say(`${number}`);
  talk.open();
  await pass(0);
  // Pages join the list until it holds 180 messages, here 230 down to 51.
  while (!talk.chat.snapshot().capped) await talk.chat.earlier();
  expect(talk.shown()).toHaveLength(180);
  await talk.chat.earlier(true);
  talk.say('News');
  await pass(60_000);
  // The window took the place of the list and holds 50 down to 21. 'News' stays out, as it would
  // stand next to messages it doesn't follow.
  expect([talk.shown()[0], talk.shown().length]).toEqual(['50', 30]);
  // Sending from an older window reads the end of the history again, which brings in 'News' as
  // well.
  expect(await talk.chat.send(write('Mine'))).toBe(true);
  expect(talk.shown().slice(0, 2)).toEqual(['Mine', 'News']);
});

test('what is asked for during a look is all done after it', async () => {
  const talk = startTalk();
  talk.say('Hello');
  talk.open();
  await pass(100);
  talk.say('Are you there?');
  talk.onWait = () => {
    // Takes itself away first, so the three requests are made once, in the middle of the poll.
    // They wait for it to end and then take their turns.
    talk.onWait = () => {};
    void talk.chat.markVisibleRead('2');
    void talk.chat.send(write('Yes'));
    void talk.chat.refresh();
  };
  await pass(5000);
  expect(talk.texts()).toEqual(['Hello', 'Are you there?', 'Yes']);
});
