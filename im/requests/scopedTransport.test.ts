/*
 * Feeds made-up service answers to the topic transport and checks what it accepts. `message` is
 * the valid pattern; the odd answers are mostly copies with one field changed, so that a refusal
 * points at that field.
 */
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { httpRequests } from '@/platform/http/http.node';
import { getScopedTransportHistory, sendScopedTransportMessage } from './scopedTransport';

const backend = startBackend();
const topic = { targetId: 't1', conversationType: 'CHANNEL' } as const;
/**
 * The sequence is 2^64 − 1, the highest that is accepted. It has to be text, because a JavaScript
 * number would round it.
 */
const message = {
  ...topic,
  messageId: 'm1',
  clientMessageId: 'c1',
  senderId: 'u1',
  sequence: '18446744073709551615',
  content: { content: 'Hi' },
  deliveryStatus: 'sent',
};
/**
 * `page` is spread last, so a test can replace the defaults, even with undefined to take the
 * cursor away.
 */
const answerHistory = (page: object) =>
  backend.on('/wallet-app/v2/im/transport/messages/history', () =>
    success({ hasMore: false, nextAfterCursor: 'a1', ...page }),
  );

test("one member's oversized message doesn't hide the others, but what belongs elsewhere spoils the page", async () => {
  const large = { ...message, content: { content: 'x'.repeat(70_000) } };
  answerHistory({ messages: [large, message] });
  const page = await getScopedTransportHistory({ ...topic, limit: 30 });
  expect(page.messages).toEqual([message]);
  // A sequence one too high, another topic's message and an empty entry: each one rejects the
  // whole page, although a good message stands before it.
  const odd = [
    { ...message, sequence: '18446744073709551616' },
    { ...message, targetId: 't2' },
    null,
  ];
  for (const fault of odd) {
    answerHistory({ messages: [message, fault] });
    const reading = getScopedTransportHistory({ ...topic, limit: 30 });
    await expect(reading).rejects.toThrow('IM_TRANSPORT_INVALID_SCOPE_MESSAGE');
  }
});

// The same answer is refused or accepted depending only on whether the request carried
// `beforeCursor`.
test('a page without a position is only good for going back', async () => {
  answerHistory({ messages: [], nextAfterCursor: undefined });
  const request = { ...topic, limit: 30 };
  const newest = getScopedTransportHistory(request);
  await expect(newest).rejects.toThrow('IM_TRANSPORT_INVALID_SCOPE_PAGE');
  const earlier = await getScopedTransportHistory({ ...request, beforeCursor: 'b1' });
  expect(earlier.messages).toEqual([]);
});

test('only a confirmed message counts as sent, and one too large never leaves', async () => {
  const draft = {
    ...topic,
    clientMessageId: 'c1',
    objectName: 'RC:TxtMsg',
    content: { text: 'Hi' },
  };
  const answer = (changes: object) =>
    backend.on('/wallet-app/v2/im/transport/messages/send', () =>
      success({ ...message, ...changes }),
    );
  answer({});
  expect(await sendScopedTransportMessage(draft)).toEqual(message);
  for (const doubt of [{ deliveryStatus: 'sending' }, { clientMessageId: 'c2' }]) {
    answer(doubt);
    const sending = sendScopedTransportMessage(draft);
    await expect(sending).rejects.toThrow('IM_TRANSPORT_SCOPE_SEND_UNCONFIRMED');
  }
  // Forgets the earlier sends, so that the count of zero speaks for the oversized draft alone.
  httpRequests.length = 0;
  const large = sendScopedTransportMessage({ ...draft, content: { text: 'x'.repeat(70_000) } });
  await expect(large).rejects.toThrow('IM_CONTENT_TOO_LARGE');
  expect(httpRequests).toHaveLength(0);
});
