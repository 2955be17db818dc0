/*
 * Runs markRead against a query cache and a test backend, then compares what the cache holds: the
 * unread count followed by the codes of the read messages. Each test starts with three unread
 * messages and one that is read already.
 */
import { QueryClient } from '@tanstack/react-query';
import type { ClientMessages } from '@/api/wallet-core/clientMessages';
import { holdAnswer, refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { CLIENT_MESSAGES, markRead } from './markRead';

const message = (code: string, read = false) => ({ code, read, title: '', content: '' });
const READ = '/wallet-app/v1/messages/news/read';

let client: QueryClient;
let backend: ReturnType<typeof startBackend>;
const list = () => {
  const { items, unreadCount } = client.getQueryData<ClientMessages>(CLIENT_MESSAGES) ?? {};
  return [unreadCount, ...(items ?? []).filter(({ read }) => read).map(({ code }) => code)];
};

beforeEach(() => {
  backend = startBackend();
  client = new QueryClient();
  const items = [message('news'), message('offer'), message('ota-1'), message('old', true)];
  client.setQueryData(CLIENT_MESSAGES, { items, unreadCount: 3 });
});

test('a message is read at once, before the server knows of it', async () => {
  const answer = holdAnswer(() => success());
  backend.on(READ, answer.answer);
  const marked = markRead(client, CLIENT_MESSAGES, 'news');
  // The request has arrived but has no answer yet, so the count of 2 can come only from the local
  // change.
  await answer.arrived;
  expect(list()).toEqual([2, 'news', 'old']);
  answer.release();
  await marked;
  await markRead(client, CLIENT_MESSAGES, 'old');
  await markRead(client, CLIENT_MESSAGES, 'elsewhere');
  // One message was read before and one isn't in the list, so neither lowers the count; the
  // request goes out all the same.
  expect(list()).toEqual([2, 'news', 'old']);
  expect(backend.takePaths()).toContain('/messages/elsewhere/read');
});

test('what the server refuses is unread again, by itself; an update notice stays read', async () => {
  for (const code of ['news', 'ota-1', 'old']) {
    backend.on(`/wallet-app/v1/messages/${code}/read`, () => refusal(1));
  }
  const codes = ['news', 'offer', 'ota-1', 'old'];
  await Promise.all(codes.map((code) => markRead(client, CLIENT_MESSAGES, code)));
  // Marking three messages takes the count from 3 to 0, and putting "news" back makes it 1. "old"
  // was read from the start, so its refusal has nothing to put back.
  expect(list()).toEqual([1, 'offer', 'ota-1', 'old']);
});
