/*
 * Runs MessageDraft against a controller made up here, to check what it sends and when its field
 * empties, refills or stays. The draft learns of pending and refused messages through follow, so
 * each test plays the conversation by calling follow, reserve and answer in a chosen order. That
 * order matters: a text may be kept before its send is answered, and refused after that.
 */
import type {
  CommunityMessage,
  CommunityMessagePayload,
  CommunityPendingMessage,
} from '@/im/model/topics/communityMessages';
import { type DraftPorts, MessageDraft } from './MessageDraft';

const message: CommunityMessage = {
  targetId: 't1',
  conversationType: 'CHANNEL',
  messageId: 'm1',
  clientMessageId: 'c1',
  senderId: 'mei',
  sequence: '1',
  content: { content: 'Coming?' },
};
/**
 * Wraps a payload as the conversation would keep it. The id is the same each time; the tests tell
 * messages apart by object and by text.
 */
const keep = (payload: CommunityMessagePayload): CommunityPendingMessage => ({
  id: 'abcdefgh',
  payload,
});

/** A draft in a conversation that keeps what is sent, and answers when `answer` is called. */
function startDraft(initialValue = '') {
  const sent: CommunityMessagePayload[] = [];
  let pending: CommunityPendingMessage | null = null;
  // Replaced by each send, so answer settles the latest one and does nothing before the first.
  let settle = (_isSent: boolean) => {};
  const draft = new MessageDraft(initialValue);
  const stored: string[] = [];
  const follow = (changes: Partial<DraftPorts> = {}) =>
    draft.follow({
      canSend: true,
      allowMentions: true,
      pending,
      rejected: null,
      visibleMessages: [message],
      onChange: (text) => stored.push(text),
      controller: {
        // Reads pending at the time of the call. What reserve sets while a send is waiting is
        // therefore what the draft finds once the answer is in.
        snapshot: () => ({ pending }) as never,
        send: (payload) => {
          sent.push(payload);
          return new Promise((resolve) => (settle = resolve));
        },
      },
      ...changes,
    });
  follow();
  return {
    draft,
    sent,
    stored,
    follow,
    value: () => draft.getState().draft.value,
    reserve: (payload: CommunityMessagePayload | null) => {
      pending = payload && keep(payload);
      follow();
    },
    // Settling only queues the code that waits for the promise; the two awaits let it run before
    // the test goes on.
    answer: async (isSent: boolean) => {
      settle(isSent);
      await Promise.resolve();
      await Promise.resolve();
    },
  };
}

test('an answer with a mention goes out as it was written, without the space around it', () => {
  const { draft, sent } = startDraft();
  draft.replyTo(message);
  draft.onChangeText('  ');
  draft.mentionUser({ userId: 'mei', name: 'Mei' });
  // Not awaited, since this send is never answered. The payload is already recorded, because the
  // controller is called before the first wait.
  void draft.send();
  expect(sent).toEqual([
    {
      objectName: 'RC:ReferenceMsg',
      content: {
        content: '@Mei',
        mentionedInfo: { type: 2, userIdList: ['mei'] },
        referenceMessage: { messageUId: 'm1' },
      },
      selectedDraftMentions: [{ userId: 'mei', token: '@Mei', start: 0, end: 4 }],
    },
  ]);
});

test('the field empties once its text is kept, and takes back what was refused, but nothing over new words', async () => {
  const { draft, sent, reserve, answer, follow, value, stored } = startDraft();
  // The first round leaves the emptied field alone, so the refused Yes returns. In the second
  // Another has been typed, and it must stay.
  for (const next of ['', 'Another']) {
    draft.onChangeText('Yes');
    const sending = draft.send();
    const payload = sent.at(-1) as CommunityMessagePayload;
    // Keeping the message empties the field while the send is still unanswered, and the stored
    // text with it.
    reserve(payload);
    expect([value(), stored.at(-1)]).toEqual(['', '']);
    if (next) draft.onChangeText(next);
    await answer(false);
    await sending;
    reserve(null);
    follow({ rejected: keep(payload) });
    expect(value()).toBe(next || 'Yes');
  }
});

test('a text stays in the field when a picture was in its way', async () => {
  const { draft, reserve, answer, value } = startDraft();
  draft.onChangeText('Look');
  const sending = draft.send();
  // The kept message is a picture, so its payload doesn't match the text Look, and the answer
  // false doesn't empty the field either.
  reserve({ objectName: 'RC:ImgMsg', content: { remote: 'https://a/b' } });
  await answer(false);
  await sending;
  expect(value()).toBe('Look');
});

test('what was left over from an earlier visit is not offered twice', () => {
  // The field starts with the text of the last visit. As nobody has touched it, a waiting message
  // with the same text is enough to empty it, without any send.
  const { reserve, value } = startDraft('Yes');
  reserve({ objectName: 'RC:TxtMsg', content: { content: 'Yes' } });
  expect(value()).toBe('');
});

test('a refused answer stays one when its text changes, and a removed message is not answered', () => {
  const { draft, sent, follow } = startDraft();
  const content = { content: 'No', referenceMessage: { messageUId: 'm1' } };
  // Nothing has been written or sent in this draft yet, so the refused payload is taken over,
  // together with its reference to m1.
  follow({ rejected: keep({ objectName: 'RC:ReferenceMsg', content }) });
  draft.onChangeText('Not today');
  void draft.send();
  expect(sent.at(-1)).toMatchObject({
    objectName: 'RC:ReferenceMsg',
    content: { content: 'Not today', referenceMessage: { messageUId: 'm1' } },
  });

  draft.replyTo(message);
  // The draft holds the message as it was when picked. The removal is noticed through a newer copy
  // with the same id among the visible ones.
  follow({ visibleMessages: [{ ...message, recalled: true }] });
  expect(draft.getState().draft.reply).toBeUndefined();
});

test('what was to be sent while rights changed goes out under the new ones, if nobody has changed it', async () => {
  for (const edit of ['', 'Wait']) {
    const { draft, follow, answer } = startDraft();
    draft.onChangeText('Go');
    const sending = draft.send();
    const send = jest.fn(async () => true);
    const controller = { send, snapshot: () => ({ pending: null }) as never };
    // The controller changes while the old one still owes its answer. When that answer is false,
    // the draft is set aside, and it waits because sending isn't allowed yet.
    follow({ controller, canSend: false });
    await answer(false);
    await sending;
    // An edit makes a new draft record, which no longer is the one set aside. So Go is sent once
    // when the rights return, and Wait isn't sent by itself.
    if (edit) draft.onChangeText(edit);
    follow({ controller });
    expect(send).toHaveBeenCalledTimes(edit ? 0 : 1);
  }
});
