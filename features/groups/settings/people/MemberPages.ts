/*
 * Loads the members of a group page by page and holds them as state for a view. start schedules
 * the first load; later calls to load fetch what follows, and load(true) begins again from an
 * empty list. One request counts at a time: a newer one aborts the older, whose answer is then
 * ignored. Pages are merged by user id and cut to the newest 300, while readAgain replaces or
 * drops a single row without touching the paging.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import {
  listImGroupMemberCursorPage,
  listImGroupMemberPage,
  listImSelectedGroupMembers,
} from '@/im/requests/groups/members';
import { captureNativeImPresenceWriter } from '@/im/session/caches/presence';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';

export interface MemberPagesState {
  readonly members: readonly ImGroupMember[];
  /** The first page is on its way. */
  readonly loading: boolean;
  readonly loadingMore: boolean;
  readonly hasMore: boolean;
  readonly error: boolean;
  /** There were too many: the first ones are gone from the list. */
  readonly windowed: boolean;
  /** The search found more than can be listed. */
  readonly limitReached: boolean;
  /** The last page was empty, though there are more. */
  readonly emptyPage: boolean;
}

interface MemberPagesPorts {
  readonly groupId: string;
  /** Trimmed; "" lists all. */
  readonly query: string;
  readonly presenceScope: string;
  readonly isCurrent: () => boolean;
}

const PAGE_SIZE = 30;
const SEARCH_PAGE_SIZE = 5;
const MAX_SHOWN = 300;
/**
 * At 5 per page, a search ends after 5000 matches.
 */
const MAX_SEARCH_PAGE = 1000;
/**
 * A search stopped within this time, as when another letter is typed, sends no request.
 */
const TYPING_MS = 250;

export const NO_MEMBER_PAGES: MemberPagesState = {
  members: [],
  loading: false,
  loadingMore: false,
  hasMore: false,
  error: false,
  windowed: false,
  limitReached: false,
  emptyPage: false,
};

/** The members of a group, or those that a search finds, page by page. */
export class MemberPages extends StateHolder<MemberPagesState> {
  readonly #ports: MemberPagesPorts;
  /**
   * Both the means to cancel and the mark of which load is the latest; undefined when none is
   * running.
   */
  #flight: AbortController | undefined;
  /** Of the page to come; undefined starts anew. */
  #next: { readonly page: number; readonly cursor?: string } | undefined;

  constructor(ports: MemberPagesPorts) {
    // Loading from the start, before the timer fires, so that a view doesn't take the empty list
    // for a result.
    super({ ...NO_MEMBER_PAGES, loading: true });
    this.#ports = ports;
  }

  /** Gives the function that ends it. */
  start(): () => void {
    const timer = setTimeout(() => void this.load(true), this.#ports.query ? TYPING_MS : 0);
    return () => {
      clearTimeout(timer);
      this.#flight?.abort();
      this.#flight = undefined;
    };
  }

  async load(restart = false): Promise<void> {
    const { presenceScope, isCurrent } = this.#ports;
    // Asking for more during a load does nothing, so scrolling and a button may both call this. A
    // restart goes ahead and replaces the running load.
    if (!isCurrent() || (!restart && this.#flight)) return;
    if (restart) this.#next = undefined;
    const next = this.#next;
    // Applies only once a page has been read. After a failed first page hasMore is false too, but
    // there is no next, so a new try gets through.
    if (next && !this.getState().hasMore) return;
    this.#flight?.abort();
    const flight = new AbortController();
    this.#flight = flight;
    // Aborting may come too late for an answer that has already arrived, so every result is
    // checked against this before it touches the state.
    const isLatest = () => this.#flight === flight && isCurrent();
    if (next) this.change({ loadingMore: true, error: false });
    else this.change({ ...NO_MEMBER_PAGES, loading: true });
    const reportPresence = captureNativeImPresenceWriter(presenceScope);
    try {
      const page = await this.#read(next, flight.signal);
      if (!isLatest()) return;
      reportPresence(page.members);
      this.#add(page.members, page.hasMore, next?.page ?? 1);
      // Moved on only after success: a failed page is asked for again with the same number and
      // cursor.
      this.#next = { page: (next?.page ?? 1) + 1, cursor: page.nextCursor };
    } catch (error) {
      if (!isLatest()) return;
      captureError(error, { operation: 'native_im_group_member_page' });
      // When trying again won't do, the members shown are dropped and the next load starts at page
      // one. Otherwise they stay, with the error beside them.
      if (groupMemberReadFailure(error) !== 'retry') {
        this.#next = undefined;
        this.change({ members: [] });
      }
      this.change({ error: true });
    }
    // Overtaken loads have returned before this, so they can't clear the flight or the loading
    // marks of their successor.
    this.#flight = undefined;
    this.change({ loading: false, loadingMore: false });
  }

  /** After something was done about a member: the row follows, in its place. */
  async readAgain(userId: string): Promise<void> {
    const { groupId, isCurrent } = this.#ports;
    try {
      // No record comes back for someone who has left; the row is then removed, since flatMap
      // drops an empty array.
      const [fresh] = await listImSelectedGroupMembers(groupId, [userId]);
      if (!isCurrent()) return;
      // The state is read after the wait, so pages that arrived meanwhile aren't lost.
      const members = this.getState().members.flatMap((member) =>
        member.userId === userId ? (fresh ?? []) : member,
      );
      this.change({ members });
    } catch (error) {
      // The old row stays and the error mark isn't set; the list itself is still usable.
      captureError(error, { operation: 'native_im_group_member_reread' });
    }
  }

  #read(
    next: { readonly page: number; readonly cursor?: string } | undefined,
    signal: AbortSignal,
  ): Promise<{
    readonly members: readonly ImGroupMember[];
    readonly hasMore: boolean;
    readonly nextCursor?: string;
  }> {
    const { groupId, query } = this.#ports;
    // A search goes by page number, the full list by cursor.
    return query
      ? listImGroupMemberPage(groupId, next?.page ?? 1, SEARCH_PAGE_SIZE, query, signal)
      : listImGroupMemberCursorPage(groupId, next?.cursor, PAGE_SIZE, signal);
  }

  #add(added: readonly ImGroupMember[], isMore: boolean, page: number): void {
    const { members, windowed } = this.getState();
    // A Map keeps a known id in its place when it is set again, so a member sent twice is updated
    // and not doubled. With 300 held and 30 new ones, 330 are merged and the first 30 cut off.
    // Once windowed, the list remains so until a restart.
    const merged = new Map(members.map((member) => [member.userId, member]));
    for (const member of added) merged.set(member.userId, member);
    const limitReached = Boolean(this.#ports.query) && page === MAX_SEARCH_PAGE && isMore;
    this.change({
      members: [...merged.values()].slice(-MAX_SHOWN),
      hasMore: isMore && !limitReached,
      windowed: windowed || merged.size > MAX_SHOWN,
      limitReached,
      emptyPage: added.length === 0 && isMore,
    });
  }
}
