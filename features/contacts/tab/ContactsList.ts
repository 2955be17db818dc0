/*
 * Holds the state of a paged list of friends and the contact counts, and keeps outdated answers
 * out of it. Entering listens for invalidation and starts a load of the counts and the first page
 * side by side; further pages are appended from an offset. A new first load aborts whatever is
 * running, and after each wait a load asks whether it is still active before it touches the state.
 * The list must be entered first: refresh, retry and loadMore do nothing while it isn't in front.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImRecord } from '@/im/requests/answers';
import type { ImSocialUserPage } from '@/im/requests/relationships';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import {
  type ContactCounts,
  loadNativeImFriendsPage,
  nativeImContactCounts,
  nativeImContactFriends,
} from '@/im/session/caches/contacts';
import { withoutRepeated } from '../people/withoutRepeated';

export interface ContactsListState {
  readonly counts: ContactCounts | undefined;
  readonly friends: readonly ImRecord[];
  readonly friendCount: number;
  /** The first page is loading, and there is nothing to show yet. */
  readonly loading: boolean;
  /**
   * True only during a load that `refresh` began, not for one caused by entering or invalidation.
   */
  readonly refreshing: boolean;
  readonly loadingMoreFriends: boolean;
  /** Which load failed last. */
  readonly failure: 'first' | 'more' | null;
}

interface Load extends ImRequestScope {
  readonly signal: AbortSignal;
  readonly isActive: () => boolean;
}

/** The user's friends, and how many follow them and are followed. `key` is one of `nativeImPresenceScope`. */
export class ContactsList extends StateHolder<ContactsListState> {
  readonly #key: string;
  readonly #isCurrent: () => boolean;
  #isFocused = false;
  /** The first page that is shown; any other one replaces all that was loaded behind it. */
  #shown: ImSocialUserPage | undefined;
  /** How many the service has sent, some of them perhaps twice. */
  #offset = 0;
  #hasMore = false;
  #first: AbortController | null = null;
  /**
   * Null means that no further page is loading, which #loadMore requires before it starts one.
   */
  #more: AbortController | null = null;
  /** After a load that brought nothing, what is cached is no longer trusted. */
  #isFirstPending = false;
  #areCountsPending = false;

  constructor(key: string, isCurrent: () => boolean) {
    // A cached page is shown at once, without a request. Whether it will still do is decided on
    // entering, by `read`.
    const page = nativeImContactFriends.peek(key);
    super({
      counts: nativeImContactCounts.peek(key),
      friends: [],
      friendCount: 0,
      loading: page === undefined,
      refreshing: false,
      loadingMoreFriends: false,
      failure: null,
    });
    this.#key = key;
    this.#isCurrent = isCurrent;
    if (page) this.#show(page);
  }

  /** Whenever the list comes to the front. Gives what ends it there. */
  readonly enter = (): (() => void) => {
    this.#isFocused = true;
    const unsubscribe = nativeImContactFriends.subscribeInvalidation((key) => {
      // An invalidation without a key concerns this list too.
      if (key === undefined || key === this.#key) void this.#load();
    });
    void this.#load();
    return () => {
      // After the aborts no running load changes the state any more. `loading` and `refreshing`
      // keep their values until the next entry sets them.
      this.#isFocused = false;
      unsubscribe();
      this.#first?.abort();
      this.#more?.abort();
    };
  };

  readonly refresh = (): Promise<void> => this.#load({ refreshing: true, force: true });

  /**
   * After a failed further page this goes on at the same offset, say 60, and keeps the friends
   * already loaded. Otherwise it starts over with the first page, past the cache.
   */
  readonly retry = (): Promise<void> =>
    this.getState().failure === 'more' ? this.#loadMore() : this.#load({ force: true });

  /** After a failure only `retry` goes on. */
  readonly loadMore = async (): Promise<void> => {
    if (this.getState().failure === null) await this.#loadMore();
  };

  async #load({ refreshing = false, force = false } = {}): Promise<void> {
    if (!this.#isFocused || !this.#isCurrent()) return;
    this.#first?.abort();
    this.#more?.abort();
    // An aborted load returns without resetting this, so it has to happen here, or #loadMore would
    // stay barred.
    this.#more = null;
    this.change({ loadingMoreFriends: false });
    this.#first = new AbortController();
    // Counts and first page share one signal and are given up together. Each catches its own load
    // error, so one can fail while the other is shown.
    const load = this.#open(this.#first, 'IM contacts request is no longer current');
    await Promise.all([this.#loadCounts(load, force), this.#loadFirst(load, refreshing, force)]);
  }

  async #loadCounts(load: Load, isForced: boolean): Promise<void> {
    const force = isForced || this.#areCountsPending;
    const fresh = force ? undefined : nativeImContactCounts.read(this.#key);
    if (fresh) {
      this.change({ counts: fresh });
      return;
    }
    // Set before the request and cleared only by an answer that is still wanted. After a failure
    // or an abort it stays true, and the next load skips `read`.
    this.#areCountsPending = true;
    try {
      const counts = await nativeImContactCounts.load(this.#key, load, force);
      if (!load.isActive()) return;
      this.#areCountsPending = false;
      this.change({ counts });
    } catch (error) {
      // The old counts stay on show, and `failure` isn't set, since it tells of the friends alone.
      if (load.isActive()) captureError(error, { operation: 'native_im_load_contact_counts' });
    }
  }

  async #loadFirst(load: Load, refreshing: boolean, isForced: boolean): Promise<void> {
    const force = isForced || this.#isFirstPending;
    const fresh = force ? undefined : nativeImContactFriends.read(this.#key);
    if (fresh) {
      // If the cached page is the one on show, a failure of a further page is kept along with the
      // friends loaded so far. Only a different page clears it.
      if (fresh !== this.#shown) this.change({ failure: null });
      this.#show(fresh);
      this.change({ loading: false, refreshing: false });
      return;
    }
    this.#isFirstPending = true;
    // With a page on show the old friends stay visible while the new ones load.
    this.change({ loading: this.#shown === undefined, refreshing, failure: null });
    try {
      const page = await nativeImContactFriends.load(this.#key, load, force);
      if (!load.isActive()) return;
      this.#isFirstPending = false;
      this.#show(page);
    } catch (error) {
      // The flags now belong to a newer load or to the next entry, so an outdated load leaves them
      // alone.
      if (!load.isActive()) return;
      captureError(error, { operation: 'native_im_load_contacts' });
      this.change({ failure: 'first' });
    }
    this.change({ loading: false, refreshing: false });
  }

  async #loadMore(): Promise<void> {
    // While a first page is pending, or after it failed, the offset may belong to a list that is
    // about to be replaced. So further pages wait until a first page has arrived.
    const isPossible =
      this.#isFocused &&
      this.#isCurrent() &&
      this.#hasMore &&
      !this.#isFirstPending &&
      this.#more === null;
    if (!isPossible) return;
    this.#more = new AbortController();
    const load = this.#open(this.#more, 'IM contacts pagination is no longer current');
    this.change({ failure: null, loadingMoreFriends: true });
    try {
      const page = await loadNativeImFriendsPage(this.#key, this.#offset, load);
      if (!load.isActive()) return;
      this.#append(page);
    } catch (error) {
      if (!load.isActive()) return;
      captureError(error, { operation: 'native_im_load_more_contacts' });
      this.change({ failure: 'more' });
    }
    this.#more = null;
    this.change({ loadingMoreFriends: false });
  }

  /**
   * A load ends by its abort or when isCurrent turns false, which is asked anew each time.
   * requireCurrent throws in that case, and the catch blocks see an inactive load and report
   * nothing.
   */
  #open({ signal }: AbortController, staleText: string): Load {
    const isActive = () => !signal.aborted && this.#isCurrent();
    const requireCurrent = () => {
      if (!isActive()) throw new Error(staleText);
    };
    return { signal, isActive, requireCurrent };
  }

  #show(page: ImSocialUserPage): void {
    // Compares the object, not its content. The same cached page keeps what was appended behind
    // it, while a new one starts the list over even if it holds the same people.
    if (page === this.#shown) return;
    this.#shown = page;
    const { users, totalCount, hasMore } = page;
    this.#offset = users.length;
    this.#hasMore = hasMore;
    // A total smaller than the page is raised to it: 30 users with a total of 20 give 30.
    this.change({ friends: users, friendCount: Math.max(totalCount, users.length) });
  }

  #append({ users, totalCount, hasMore }: ImSocialUserPage): void {
    const { friends, friendCount } = this.getState();
    // Counts what was sent, before repeated people are dropped. If one of 60 came twice, 59 are
    // shown, but the next page still starts at 60.
    this.#offset += users.length;
    this.#hasMore = hasMore;
    this.change({
      friends: withoutRepeated([...friends, ...users]),
      friendCount: Math.max(friendCount, totalCount),
    });
  }
}
