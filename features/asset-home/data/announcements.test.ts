/*
 * Runs the announcement query against a fake server and checks the feed that comes out: language,
 * order, trimming and defaults. The server puts the requested language into an item's code, which
 * shows what the client asked for.
 */
import { QueryClient } from '@tanstack/react-query';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { getAssetHomeAnnouncementsQueryOptions } from './announcements';

/**
 * The spaces around the title and the blank badge are there to be trimmed away.
 */
const item = (code: string, changes: object = {}) => ({
  code,
  title: ` ${code} `,
  content: '',
  badge: ' ',
  ...changes,
});

test('announcements come in the nearest language, the most important first', async () => {
  resetHttp();
  setHttpHandler((_url, init) => {
    const language = String(new Headers(init.headers).get('Accept-Language'));
    // The untitled item must vanish. The text '9' must not count as a number: if it did, that item
    // would lead the list instead of coming last.
    const list = [
      item(language),
      item('untitled', { title: ' ' }),
      item('first', { sortOrder: 2, badge: 'New' }),
      item('text', { sortOrder: '9' }),
    ];
    return Response.json({ success: true, data: { list, alwaysShow: 1 } });
  });
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: 0 } } });
  const read = (language?: string) =>
    client.fetchQuery(getAssetHomeAnnouncementsQueryOptions(language));

  const { announcements, alwaysShow } = await read('zh_TW');
  // The first has 2, the others count as 0 and keep the order in which the server sent them.
  expect(announcements.map(({ title }) => title)).toEqual(['first', 'zh-Hans', 'text']);
  expect(announcements.map(({ badge }) => badge)).toEqual(['New', undefined, undefined]);
  // The server sent 1, and only a real boolean is accepted.
  expect(alwaysShow).toBe(false);
  // Without a language the feed is asked for in English.
  expect((await read()).announcements[1]?.code).toBe('en-US');
});

test('an answer without a list is an empty feed', async () => {
  setHttpHandler(() => Response.json({ success: true, data: {} }));
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: 0 } } });
  const feed = await client.fetchQuery(getAssetHomeAnnouncementsQueryOptions());
  expect(feed).toEqual({ announcements: [], alwaysShow: false });
});
