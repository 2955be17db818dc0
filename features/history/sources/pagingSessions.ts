import { clock } from '@/platform/clock/clock';
import { setBounded } from './boundedMap';

const MAX_SESSIONS = 100;

/** What each page of a list needs to know of the pages before it. */
export interface PagingSession<PageState> {
  updatedAt: number;
  pages: Map<number, PageState>;
}

/**
 * Services page by cursors, lists by numbers: a session keeps what leads from one to the other. The
 * oldest sessions go first when there are too many.
 */
export class PagingSessions<PageState> {
  private readonly sessions = new Map<string, PagingSession<PageState>>();

  constructor(private readonly lifetimeMs: number) {}

  /** Begins the list anew: whoever still pages through it is told that it has expired. */
  start(key: string, firstPage: PageState): PagingSession<PageState> {
    this.dropExpired();
    const session = { updatedAt: clock.now(), pages: new Map([[1, firstPage]]) };
    setBounded(this.sessions, key, session, MAX_SESSIONS);
    return session;
  }

  find(key: string): PagingSession<PageState> | undefined {
    this.dropExpired();
    return this.sessions.get(key);
  }

  isCurrent(key: string, session: PagingSession<PageState>): boolean {
    return this.sessions.get(key) === session;
  }

  private dropExpired(): void {
    const now = clock.now();
    for (const [key, { updatedAt }] of this.sessions) {
      if (now - updatedAt >= this.lifetimeMs) this.sessions.delete(key);
    }
  }
}

/** Only this page, which may be read again, and the next one stay. */
export function storeNextPage<PageState>(
  session: PagingSession<PageState>,
  page: number,
  next: PageState,
): void {
  session.pages.set(page + 1, next);
  for (const earlier of session.pages.keys()) {
    if (earlier < page) session.pages.delete(earlier);
  }
  session.updatedAt = clock.now();
}
