import {
  type ImLiveInboxPage,
  listImLiveInbox,
  MAX_LIVE_INBOX_PAGE,
  readImLiveInbox,
} from '@/im/requests/liveInbox';
import type { ImRequestScope } from '@/im/requests/requestIdentity';

/** A service that repeats itself must not be followed in circles. */
export function requireNewCursor(
  { nextCursor }: ImLiveInboxPage,
  followed: ReadonlySet<string>,
): void {
  if (nextCursor && followed.has(nextCursor)) {
    throw new Error('Live inbox cursor did not advance');
  }
}

/** Also what no page has shown yet. Gives how many are unread in the end. */
export async function readWholeLiveInbox(scope: ImRequestScope): Promise<number> {
  const unreadIds = new Set<string>();
  const followed = new Set<string>();
  let unreadCount = 0;
  let cursor: string | null = '';
  while (cursor !== null) {
    const page = await listImLiveInbox({ limit: MAX_LIVE_INBOX_PAGE, cursor }, scope);
    for (const { id, readAt } of page.items) if (readAt === null) unreadIds.add(id);
    unreadCount = page.unreadCount;
    followed.add(cursor);
    requireNewCursor(page, followed);
    cursor = page.nextCursor;
  }
  const ids = [...unreadIds];
  for (let start = 0; start < ids.length; start += MAX_LIVE_INBOX_PAGE) {
    unreadCount = await readImLiveInbox(ids.slice(start, start + MAX_LIVE_INBOX_PAGE), scope);
  }
  return unreadCount;
}
