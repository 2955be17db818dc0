/*
 * Tests MessageReactions against mocked requests, and `shownReactions` on its own. Most tests open
 * a private chat with one message, let the first load finish, then change the mocked answers and
 * check what is shown or asked for. News of a change goes through the real transport control, so
 * the subscription made on opening is tested too.
 */
import { captureError } from '@/api/log/captureError';
import { manyMessages, receivedMessage } from '@/im/model/testing/messageFixtures';
import type { ImTransportEnvelope } from '@/im/model/transportEnvelope';
import {
  getTransportReactionSummaries,
  updateTransportReaction,
} from '@/im/requests/transportRequests';
import { applyImTransportControl } from '@/im/transport/controls';
import { MessageReactions } from './MessageReactions';
import { shownReactions } from './reactionSummaries';

jest.mock('@/im/requests/transportRequests');
jest.mock('@/api/log/captureError');

const summaries = jest.mocked(getTransportReactionSummaries);
const update = jest.mocked(updateTransportReaction);
const message = receivedMessage({ messageUId: 'u1' });
/**
 * Speaks of `u1` alone: any other message in the same request counts as having no reactions.
 */
const answer = (...reactions: unknown[]) => ({ summaries: [{ messageId: 'u1', reactions }] });
const heart = (count: number, reacted: boolean) => ({ key: '❤️', count, reacted });
/**
 * Matches the chat that `open` makes; news for another target or conversation type would be
 * ignored.
 */
const tellOfChange = () => {
  const chat = { targetId: 'you', conversationType: 'PERSON', content: { messageId: 'u1' } };
  const envelope = { ...chat, objectName: 'reaction.change' } as unknown as ImTransportEnvelope;
  applyImTransportControl(envelope, jest.fn(), jest.fn());
};
/**
 * A timer runs only after the promise callbacks already queued, so whole chains of mocked requests
 * are through by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

let close = () => {};
afterEach(() => close());

/**
 * The chat must be open before it follows anything, since loading stops at once in a closed one.
 */
async function open() {
  const reactions = new MessageReactions('private', 'you');
  close = reactions.open();
  reactions.follow([message]);
  await settle();
  return { reactions, shown: () => reactions.getState().byMessage.get('u1') };
}

beforeEach(() => {
  // Takes away the mocked answers too, not just the calls, so the defaults have to be set again
  // after it.
  jest.resetAllMocks();
  summaries.mockResolvedValue(answer());
  update.mockResolvedValue();
});

test('each message is asked for once, a hundred at a time, and only those that can have any', async () => {
  const reactions = new MessageReactions('group', 'g1');
  reactions.open();
  const messages = manyMessages(250, (change) =>
    receivedMessage({ ...change, messageUId: change.id }),
  );
  // Recalled, from the system, or still being sent: all three carry `u1`, which would make the
  // last request 51 long if one of them counted.
  const others = [{ recalled: 'visible' }, { system: true }, { delivery: 'sending' }] as const;
  const all = [...messages, ...others.map((other) => ({ ...message, ...other }))];
  reactions.follow(all);
  await settle();
  // A new array with the same messages: their ids are remembered as requested, so no further call
  // is made.
  reactions.follow([...all]);
  await settle();
  expect(summaries.mock.calls.map(([{ messageIds }]) => messageIds.length)).toEqual([100, 100, 50]);
});

test('what doesn’t fit in an answer isn’t shown', async () => {
  const odd = [
    { ...heart(1, true), key: '123456789' },
    heart(0, false),
    heart(1.5, true),
    { key: 'OK' },
  ];
  summaries.mockResolvedValue(answer(...odd, heart(2, false)));
  const { shown } = await open();
  expect(shown()).toEqual([{ id: '❤️', count: 2, mine: false }]);
});

test.each([
  ['joins in', heart(3, false), false, [{ id: '❤️', count: 4, mine: true }]],
  ['takes the last one back', heart(1, true), true, []],
])('a press %s, once however often it comes', async (_name, held, isRemoval, expected) => {
  summaries.mockResolvedValueOnce(answer(held));
  const { reactions, shown } = await open();
  // The load after the press fails, so what is shown rests on the local change alone: 3 becomes 4,
  // and 1 becomes none. That failure goes to the log, not to `onError`.
  summaries.mockRejectedValue(new Error('HTTP 500'));
  const onError = jest.fn();
  await Promise.all([
    reactions.toggle(message, '❤️', onError),
    reactions.toggle(message, '❤️', onError),
  ]);
  // The second press finds the first one pending and returns before any request.
  expect(update.mock.calls.map(([, remove]) => remove)).toEqual([isRemoval]);
  expect(shown()).toEqual(expected);
  expect(onError).not.toHaveBeenCalled();
});

test('of hundreds of reactions those with most people are drawn, and the user’s own', () => {
  const many = Array.from({ length: 800 }, (_, index) => ({
    id: `${index}`,
    count: index % 100 === 0 ? 9 : 1,
    mine: index === 799,
  }));
  const ids = shownReactions(many).map(({ id }) => id);
  const popular = [0, 100, 200, 300, 400, 500, 600, 700].map(String);
  // Eight have a count of 9. The four other places go to the earliest with a count of 1, and 799
  // is added as the user's own; the order stays that of the input.
  expect(ids).toEqual(['0', '1', '2', '3', '4', ...popular.slice(1), '799']);
});

test('a burst of messages and reactions makes a few requests, and the last answer counts', async () => {
  const { reactions, shown } = await open();
  summaries.mockClear();
  const messages = manyMessages(50, (change) =>
    receivedMessage({ ...change, messageUId: change.id }),
  );
  // Nothing is awaited in the loop, so the first request stays under way while all later ids
  // gather. The next one takes them together and gets the answer with 50.
  for (let count = 1; count <= 50; count += 1) {
    summaries.mockResolvedValue(answer(heart(count, false)));
    reactions.follow([message, ...messages.slice(0, count)]);
    tellOfChange();
  }
  await settle();
  expect(summaries.mock.calls.length).toBeLessThanOrEqual(3);
  expect(shown()).toMatchObject([{ count: 50 }]);
});

test('a chat that was left asks for nothing, and for what has changed when it comes back', async () => {
  const { reactions, shown } = await open();
  const other = receivedMessage({ id: 'm2', messageUId: 'u2' });
  reactions.follow([message, other]);
  await settle();
  summaries.mockClear();
  summaries.mockResolvedValue(answer(heart(2, false)));
  // A change during the rest only marks `u1` as not requested. Following again therefore asks for
  // it, but not for `u2`.
  reactions.rest();
  tellOfChange();
  await settle();
  expect(summaries).not.toHaveBeenCalled();
  reactions.follow([message, other]);
  await settle();
  expect(summaries.mock.calls.map(([{ messageIds }]) => messageIds)).toEqual([['u1']]);
  expect(shown()).toMatchObject([{ count: 2 }]);

  reactions.follow([other]);
  expect(reactions.getState().byMessage.size).toBe(0);
});

test('a refused reaction says so and changes nothing', async () => {
  summaries.mockResolvedValue(answer(heart(1, false)));
  const { reactions, shown } = await open();
  // The failed press is followed by a fresh load. It still shows the reaction as not the user's,
  // so the error is told.
  update.mockRejectedValue(new Error('Not in this chat'));
  const onError = jest.fn();
  await reactions.toggle(message, '❤️', onError);
  expect(onError).toHaveBeenCalledWith('Not in this chat');
  expect(shown()).toEqual([{ id: '❤️', count: 1, mine: false }]);
});

test('a reaction that arrived is no failure, though its answer was lost', async () => {
  const { reactions, shown } = await open();
  update.mockRejectedValue(new TypeError('Network request failed'));
  // Set after opening, so the reaction is first seen in the load that follows the failure. It is
  // the user's by then, which proves that the press arrived.
  summaries.mockResolvedValue(answer(heart(1, true)));
  const onError = jest.fn();
  await reactions.toggle(message, '❤️', onError);
  expect(onError).not.toHaveBeenCalled();
  expect(shown()).toEqual([{ id: '❤️', count: 1, mine: true }]);
});

test('leaving the chat ends its requests without a report', async () => {
  // Stays open until its signal is aborted, and then rejects; the abort is what keeps this
  // rejection out of the log.
  summaries.mockImplementation(
    (_request, signal) =>
      new Promise((_resolve, reject) => signal?.addEventListener('abort', reject)),
  );
  await open();
  close();
  await settle();
  expect(captureError).not.toHaveBeenCalled();
});
