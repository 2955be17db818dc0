/*
 * Holds one user's live notices in a store and keeps polls, paging and read marks from getting in
 * each other's way. Loads and marks go through `occupy`, which records the request under way;
 * polls and reads wait for it, while paging gives up instead. Results are written through `patch`,
 * which drops them once the guard is no longer current. Screens subscribe to the snapshot, and
 * `onCountChange` tells the outside about a changed unread count.
 */
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import {
  type ImLiveInboxPage,
  type ImLiveNotice,
  isImLiveInboxUnavailable,
  listImLiveInbox,
  readImLiveInbox,
} from '@/im/requests/liveInbox';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { readWholeLiveInbox, requireNewCursor } from './liveInboxPages';

export interface NativeImLiveInboxSnapshot extends ImLiveInboxPage {
  /** False until the service has told something. */
  readonly loaded: boolean;
  /** This service has no live inbox. */
  readonly unavailable: boolean;
  /** What failed last. */
  readonly error: 'load' | 'read' | null;
  /**
   * A first or a further page is being loaded; marking as read has its own two fields.
   */
  readonly busy: boolean;
  /** The notice that is being marked as read. */
  readonly readingId: string | null;
  readonly readingAll: boolean;
}

/** Whether work still counts, as its caller sees it. */
export interface LiveInboxGuard {
  /**
   * The wider of the two: flags are still reset while this holds, even when the screen is no
   * longer in front.
   */
  readonly isCurrent: () => boolean;
  /** The screen and the app are in front, too. */
  readonly isActive: () => boolean;
}

export type NativeImLiveInbox = ReturnType<typeof createNativeImLiveInbox>;

/**
 * Both the start and what remains when the service turns out to have no inbox.
 */
export const EMPTY_LIVE_INBOX: NativeImLiveInboxSnapshot = {
  items: [],
  unreadCount: 0,
  nextCursor: null,
  loaded: false,
  unavailable: false,
  error: null,
  busy: false,
  readingId: null,
  readingAll: false,
};

/** The live notices of one user in one session. `onCountChange` runs when others must learn the new count. */
export function createNativeImLiveInbox(onCountChange: () => void) {
  const { getState, setState, subscribe } = createStore(() => EMPTY_LIVE_INBOX);
  // Cursors already used for further pages. They count only for the list now held and are cleared
  // when it is replaced.
  const followedCursors = new Set<string>();
  let running: Promise<unknown> | undefined;
  // Stays set until a first page is really taken, so a failed load doesn't use up the request to
  // replace.
  let mustReplace = false;

  // Goes by `isCurrent`, not `isActive`: otherwise `busy` or a reading flag would stay set after
  // the screen went to the back, and block later work.
  function patch(guard: LiveInboxGuard, fields: Partial<NativeImLiveInboxSnapshot>): void {
    if (guard.isCurrent()) setState(fields);
  }

  const isReading = () => getState().readingAll || getState().readingId !== null;
  // Waits for the end of the request under way, whether or not it worked; its failure belongs to
  // whoever started it.
  const settled = () => running?.catch(() => undefined);

  async function occupy<T>(work: Promise<T>): Promise<T> {
    running = work;
    try {
      return await work;
    } finally {
      // A later caller may have put its own work here meanwhile, which an older one must not
      // clear.
      if (running === work) running = undefined;
    }
  }

  // A missing inbox empties the state and isn't an error; any other failure keeps the items and
  // only names what failed.
  function fail(guard: LiveInboxGuard, error: unknown, kind: 'load' | 'read'): void {
    if (!guard.isActive()) return;
    const isUnavailable = isImLiveInboxUnavailable(error);
    patch(
      guard,
      isUnavailable
        ? { ...EMPTY_LIVE_INBOX, loaded: true, unavailable: true }
        : { error: kind, unavailable: false },
    );
  }

  function report(guard: LiveInboxGuard, error: unknown, operation: string): void {
    if (guard.isActive() && !isImLiveInboxUnavailable(error)) captureError(error, { operation });
  }

  /** New notices join those held, unless so many came that the two don't meet. */
  function takeFirstPage(guard: LiveInboxGuard, page: ImLiveInboxPage): void {
    const { items, nextCursor, loaded, unreadCount } = getState();
    const ids = new Set(page.items.map(({ id }) => id));
    const others = items.filter(({ id }) => !ids.has(id));
    // Fewer others than items means that at least one held notice is on the new page. With 40 held
    // and 19 of them among 20 new ones, 21 others remain and the list grows to 41. With nothing
    // held this is false, and the page is taken as it is.
    const isJoined = !mustReplace && others.length < items.length;
    if (!isJoined) followedCursors.clear();
    mustReplace = false;
    // When joined, the held cursor overrides the page's own, which would lead back to notices
    // already here.
    patch(guard, {
      ...page,
      ...(isJoined && { items: [...page.items, ...others], nextCursor }),
      loaded: true,
      unavailable: false,
      error: null,
    });
    // Compares with the values taken before the patch; the first load tells the count even if it
    // is 0.
    if (!loaded || unreadCount !== page.unreadCount) onCountChange();
  }

  async function loadFirstPage(guard: LiveInboxGuard, isWanted: () => boolean): Promise<void> {
    patch(guard, { busy: true });
    try {
      const page = await listImLiveInbox({}, scopeOf(isWanted));
      if (isWanted()) takeFirstPage(guard, page);
    } catch (error) {
      // A failure of a load that nobody wants any more is dropped, including the one that
      // `scopeOf` throws.
      if (!isWanted()) return;
      fail(guard, error, 'load');
      // Thrown on so that the poller slows down and reports it; a missing inbox ends the poll
      // normally.
      if (!isImLiveInboxUnavailable(error)) throw error;
    } finally {
      patch(guard, { busy: false });
    }
  }

  async function loadNextPage(guard: LiveInboxGuard, cursor: string): Promise<void> {
    patch(guard, { busy: true });
    try {
      const page = await listImLiveInbox({ cursor }, scopeOf(guard.isActive));
      if (!guard.isActive()) return;
      // Added before the check, so a page that names its own cursor as the next one is refused
      // too, before its items are joined.
      followedCursors.add(cursor);
      requireNewCursor(page, followedCursors);
      const held = getState().items;
      const ids = new Set(held.map(({ id }) => id));
      // Notices can shift between pages while new ones arrive, so those already held are left out.
      const items = [...held, ...page.items.filter(({ id }) => !ids.has(id))];
      patch(guard, { ...page, items, error: null });
    } catch (error) {
      report(guard, error, 'native_im_live_inbox_more');
      fail(guard, error, 'load');
    } finally {
      patch(guard, { busy: false });
    }
  }

  /** Marks notices as read at the service, then here. Gives whether that worked. */
  async function markRead(
    guard: LiveInboxGuard,
    operation: string,
    send: (scope: ImRequestScope) => Promise<number>,
    isMarked: (notice: ImLiveNotice) => boolean,
  ): Promise<boolean> {
    try {
      const unreadCount = await send(scopeOf(guard.isActive));
      if (!guard.isActive()) return false;
      const readAt = new Date(clock.now()).toISOString();
      // The time comes from this device's clock, and notices read earlier keep theirs.
      const items = getState().items.map((notice) =>
        notice.readAt === null && isMarked(notice) ? { ...notice, readAt } : notice,
      );
      patch(guard, { items, unreadCount, error: null });
      onCountChange();
      return true;
    } catch (error) {
      report(guard, error, operation);
      fail(guard, error, 'read');
      return false;
    }
  }

  return {
    getSnapshot: getState,
    subscribe,

    /** The next first page takes the place of all that is held. */
    replaceNext: () => {
      mustReplace = true;
    },

    /** One poll; fails for the poller to slow down. */
    poll: async (guard: LiveInboxGuard, isValid: () => boolean): Promise<void> => {
      await settled();
      const isWanted = () => guard.isActive() && isValid();
      // Checked after the wait, as a read may have begun meanwhile; a first page fetched alongside
      // it could bring back notices as unread.
      if (isWanted() && !isReading()) await occupy(loadFirstPage(guard, isWanted));
    },

    loadMore: async (guard: LiveInboxGuard): Promise<void> => {
      const { nextCursor } = getState();
      // Doesn't queue: a call during other work is dropped, and the caller has to ask again.
      const isFree = running === undefined && !isReading();
      if (nextCursor && isFree && guard.isActive()) await occupy(loadNextPage(guard, nextCursor));
    },

    read: async (guard: LiveInboxGuard, { id }: ImLiveNotice): Promise<boolean> => {
      const findHeld = () => getState().items.find((notice) => notice.id === id);
      if (!guard.isActive() || isReading() || !findHeld()) return false;
      // Set before waiting, so that further reads, polls and paging keep out from here on.
      patch(guard, { readingId: id });
      try {
        await settled();
        if (!guard.isActive()) return false;
        // Looked up again, because the work just awaited may have replaced the items. One already
        // read needs no request.
        if (findHeld()?.readAt) return true;
        const send = (scope: ImRequestScope) => readImLiveInbox([id], scope);
        const isIt = (notice: ImLiveNotice) => notice.id === id;
        return await occupy(markRead(guard, 'native_im_live_inbox_read', send, isIt));
      } finally {
        patch(guard, { readingId: null });
      }
    },

    readAll: async (guard: LiveInboxGuard): Promise<boolean> => {
      if (!guard.isActive() || isReading()) return false;
      patch(guard, { readingAll: true });
      try {
        await settled();
        if (!guard.isActive()) return false;
        // Covers unread notices on pages not loaded here, then marks every held one.
        return await occupy(
          markRead(guard, 'native_im_live_inbox_read_all', readWholeLiveInbox, () => true),
        );
      } finally {
        patch(guard, { readingAll: false });
      }
    },
  };
}

/**
 * Turns a condition into the scope that requests take; `requireCurrent` throws as soon as the
 * condition no longer holds.
 */
function scopeOf(isWanted: () => boolean): ImRequestScope {
  return {
    requireCurrent: () => {
      if (!isWanted()) throw new Error('Live inbox scope changed');
    },
  };
}
