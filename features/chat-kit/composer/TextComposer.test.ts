/*
 * Drives a TextComposer without a screen, with mocked ports in place of the network and fake
 * timers in place of real waiting. Covered are mentions and their offsets, quick double presses,
 * the return of a draft that failed, its link with the unsent row in the chat, and the pause that
 * a 429 asks for.
 */
import { HttpStatusError } from '@/api/http/errors';
import { MARUDO_ENGLISH_COMMUNITY_GROUP_ID } from '@/config/messaging';
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { rememberUnsentRow } from '@/im/session/sending/unsentRow';
import { initI18n } from '@/ui/i18n/i18n';
import type { TextComposerPorts } from './sendDraft';
import { TextComposer } from './TextComposer';

/**
 * Only the status and the wait matter to the composer here.
 */
const throttled = (retryAfterMs: number) =>
  new HttpStatusError(429, { requestName: '', method: 'POST', url: '', retryAfterMs });

/**
 * Gives a composer that already follows a group in which the user may write. `changes` replaces
 * single ports, and `shown` reads the draft at the moment of the call.
 */
function open(changes: Partial<TextComposerPorts> = {}) {
  const composer = new TextComposer();
  const ports = {
    userId: 'me',
    generation: 1,
    kind: 'group',
    targetId: 'g1',
    canCompose: true,
    canMentionAll: false,
    messages: [],
    sendText: jest.fn(async () => true),
    retryMessage: jest.fn(async () => true),
    onError: jest.fn(),
    ...changes,
  } as const;
  composer.follow(ports);
  return { composer, ports, shown: () => composer.getState().text };
}

// The composer hands translated texts to onError, so the messages are set up first.
beforeAll(() => initI18n());
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a mention replaces what was written after the "@", and goes out where it stands', async () => {
  const { composer, ports } = open({ targetId: MARUDO_ENGLISH_COMMUNITY_GROUP_ID });
  // The "@" stands at 2 and the caret at 5, so the query is the two letters between.
  composer.onChangeText('  @al');
  expect(composer.getState().mentionQuery?.query).toBe('al');
  composer.mentionUser({ userId: 'alice', name: '爱丽丝' });
  // The field still reports where the caret was.
  composer.onSelectionChange({ start: 5, end: 5 });
  // Two spaces, a token of four characters and the space put after it make 7. The late report of 5
  // must not win.
  expect(composer.getState().inputSelection).toEqual({ start: 7, end: 7 });
  await composer.submit();
  // Sending trims the text, so the mention moves from 2 to 0 and its end from 6 to 4.
  const mention = { userId: 'alice', token: '@爱丽丝', start: 0, end: 4 };
  const sent = [ports.kind, ports.targetId, '@爱丽丝', undefined, undefined, ['alice'], false];
  expect(ports.sendText).toHaveBeenCalledWith(...sent, [expect.objectContaining(mention)]);
});

// One case for each check in mentionUser: the own user id, canMentionAll and the kind of chat.
test.each([
  ['oneself', {}, { userId: 'me', name: 'Me' }],
  ['everyone without the right to', {}, { all: true, name: 'Everyone' }],
  ['somebody in a private chat', { kind: 'private' }, { userId: 'you', name: 'You' }],
] as const)('nobody mentions %s', (_name, changes, candidate) => {
  const { composer, shown } = open(changes);
  composer.mentionUser(candidate);
  expect(shown()).toBe('');
});

test('two quick presses send one message', async () => {
  const { composer, ports } = open();
  composer.onChangeText('Hello');
  // The first call empties the draft before it waits for anything, so the second finds no text.
  await Promise.all([composer.submit(), composer.submit()]);
  expect(ports.sendText).toHaveBeenCalledTimes(1);
});

test('a text that didn’t go out comes back with the message that it answers', async () => {
  const reply = receivedMessage({ messageUId: 'u1', conversationKind: 'group', targetId: 'g1' });
  const sendText = jest.fn(async () => false);
  const { composer, ports, shown } = open({ sendText });
  composer.replyTo(reply);
  composer.onChangeText(' Hello ');
  await composer.submit();
  // The trimmed text comes back, not the one with the outer spaces.
  expect(shown()).toBe('Hello');
  expect(composer.getState().reply).toBe(reply);
  expect(ports.onError).toHaveBeenLastCalledWith(expect.any(String));
});

// Writing makes a new revision, closing takes the ports away, and following again brings another
// generation. Each is enough to keep the failed draft from coming back.
test.each([
  ['the user writes the next one', (composer: TextComposer) => composer.onChangeText('x'), 'x'],
  ['the chat is left', (composer: TextComposer) => composer.close(), ''],
  [
    'a new session begins',
    (composer: TextComposer, ports: TextComposerPorts) =>
      composer.follow({ ...ports, generation: 2 }),
    '',
  ],
])('a failure changes nothing once %s', async (_name, change, left) => {
  let fail = (_error: Error) => {};
  // Stays pending, so that the change happens between the press and the failure.
  const sendText = () =>
    new Promise<boolean>((_resolve, reject) => {
      fail = reject;
    });
  const { composer, ports, shown } = open({ sendText });
  composer.onChangeText('Hello');
  const sent = composer.submit();
  change(composer, ports);
  fail(new Error('HTTP 500'));
  await sent;
  expect(shown()).toBe(left);
  // The one call is made at the start of submit, where an old error is cleared.
  expect(ports.onError).toHaveBeenCalledTimes(1);
});

describe('a text that also stands in the chat, as not sent,', () => {
  const failure = new Error('Network request failed');
  // Ties this very error object to `c1`, from which the composer learns which row the failed draft
  // belongs to.
  rememberUnsentRow(failure, 'c1');
  const row = unsentMessage({
    id: 'row',
    text: 'Hello',
    clientMessageId: 'c1',
    delivery: 'failed',
  });
  // Fails the first send and then lets the row turn up in the chat, in the order in which a user
  // would see it. `hold` swaps the messages that the composer follows.
  async function fail() {
    const opened = open({ sendText: jest.fn().mockRejectedValueOnce(failure) });
    opened.composer.onChangeText('Hello');
    await opened.composer.submit();
    expect(opened.shown()).toBe('Hello');
    const hold = (messages: TextComposerPorts['messages']) =>
      opened.composer.follow({ ...opened.ports, messages });
    hold([row]);
    return { ...opened, hold };
  }

  test('goes out as that message, however often it fails', async () => {
    const { composer, ports, shown } = await fail();
    const retryMessage = jest
      .fn()
      .mockRejectedValueOnce(new Error('Offline'))
      .mockResolvedValue(true);
    composer.follow({ ...ports, messages: [row], retryMessage });
    await composer.submit();
    expect(shown()).toBe('Hello');
    await composer.submit();
    expect(shown()).toBe('');
    // Both presses retry the row by its id. The link outlives the "Offline" error, which names no
    // row itself.
    expect(retryMessage.mock.calls).toEqual(Array(2).fill(['group', 'g1', 'row']));
    expect(ports.sendText).toHaveBeenCalledTimes(1);
  });

  test('leaves the field when it has arrived after all, unless the user has changed it', async () => {
    const sent = { ...row, id: 'u1', delivery: 'sent' } as const;
    const [left, changed] = [await fail(), await fail()];
    changed.composer.onChangeText('Hello!');
    left.hold([sent]);
    changed.hold([sent]);
    expect([left.shown(), changed.shown()]).toEqual(['', 'Hello!']);
    expect(left.ports.onError).toHaveBeenLastCalledWith(null);
  });

  test.each([
    ['changed', (composer: TextComposer) => composer.onChangeText('Hello!'), [row]],
    ['deleted in the chat', () => {}, []],
  ])('is a new message once it is %s', async (_how, change, messages) => {
    const { composer, ports, hold } = await fail();
    change(composer);
    hold(messages);
    await composer.submit();
    // One call was made in `fail`, the other is the new message.
    expect(ports.sendText).toHaveBeenCalledTimes(2);
    expect(ports.retryMessage).not.toHaveBeenCalled();
  });
});

test('a server that asks to wait is left in peace, and the text stays', async () => {
  const sendText = jest.fn(async () => Promise.reject(throttled(5000)));
  const { composer, shown } = open({ sendText });
  composer.onChangeText('Hello');
  await composer.submit();
  await composer.submit();
  // The second press is stopped by the pause, so there is still one call.
  expect([shown(), sendText.mock.calls.length]).toEqual(['Hello', 1]);
  jest.advanceTimersByTime(5000);
  await composer.submit();
  expect(sendText).toHaveBeenCalledTimes(2);
});
