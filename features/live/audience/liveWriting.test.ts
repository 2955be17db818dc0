/*
 * Tests the two sides of live comments: LiveComments, which joins, leaves and collects what
 * arrives, and CommentDraft, which holds what the user writes while it is sent. Both get their
 * outside calls as ports, so the tests pass in small functions that log, fail or capture the
 * listener.
 */
import type { LiveComment } from '@/im/transport/liveChatrooms';
import { initI18n } from '@/ui/i18n/i18n';
import { CommentDraft } from './CommentDraft';
import { LiveComments } from './LiveComments';

jest.mock('@/api/log/captureError');
beforeAll(initI18n);

const comment = (id: number, text = 'Hi'): LiveComment => ({
  id: String(id),
  text,
  senderUserId: 'ann',
  robot: false,
  sentAt: id,
});

test('a late leave of the last visit doesn’t end the next one', async () => {
  const log: string[] = [];
  // Logs the start and the end of a call with a turn of the event loop between them, so that
  // overlapping calls would show as interleaved entries.
  const note = (what: string) => async () => {
    log.push(`${what}…`);
    await new Promise(setImmediate);
    log.push(what);
  };
  const ports = { subscribe: () => () => {}, join: note('join'), leave: note('leave') };
  const first = new LiveComments('r', ports);
  first.open();
  first.close();
  const second = new LiveComments('r', ports);
  second.open();
  await second.join();
  expect(log).toEqual(['leave…', 'leave', 'join…', 'join']);
});

test('the newest sixteen are kept, each once, and nobody fills the screen', () => {
  // Replaced by the listener that open() subscribes, so the test can deliver comments itself.
  let tell = (_: LiveComment) => {};
  const comments = new LiveComments('r', {
    subscribe: (_, listener) => {
      tell = listener;
      return () => {};
    },
    join: async () => {},
    leave: async () => {},
  });
  comments.open();
  for (const id of Array(17).keys()) tell(comment(id));
  // Of the ids 0 to 16 the first has dropped out by now. Id 5 comes a second time, so it moves to
  // the end instead of standing there twice, and its text is cut to 255 characters.
  tell(comment(5, 'x'.repeat(65_000)));
  const kept = comments.getState().comments;
  expect(kept.map(({ id }) => id)).toEqual(
    [...Array(17).keys()]
      .slice(1)
      .filter((id) => id !== 5)
      .concat(5)
      .map(String),
  );
  expect(kept.at(-1)?.text).toHaveLength(255);
});

function openDraft(send: () => Promise<void>) {
  const errors: (string | null)[] = [];
  const draft = new CommentDraft('r', {
    isCurrent: () => true,
    canSend: () => true,
    send,
    clearField: () => {},
    onError: (text) => errors.push(text),
  });
  return { draft, errors };
}

test('a comment that couldn’t be sent comes back as it was written', async () => {
  const { draft, errors } = openDraft(() => Promise.reject(new Error('offline')));
  draft.edit('  hello ');
  // The second send starts while the first is under way and adds nothing: there is one null and
  // one "offline" in the errors.
  await Promise.all([draft.send(), draft.send()]);
  expect(draft.getState()).toEqual({ text: '  hello ', isSending: false });
  expect(errors).toEqual([null, 'offline']);
});

test('what was written meanwhile stays', async () => {
  const { draft } = openDraft(async () => {
    // Typing during the send is imitated here, before the failure; bringing back "first" would
    // overwrite it.
    draft.edit('next');
    throw new Error('offline');
  });
  draft.edit('first');
  await draft.send();
  expect(draft.getState().text).toBe('next');
});
