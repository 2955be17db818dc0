/*
 * Looks up people and groups through the service and keeps the outcome in one store that can be
 * subscribed to. `setQuery` records what is typed without asking; `search` then asks for that
 * query, `browse` reads the first page of the group list, and `loadMore` extends that list. Each
 * answer is checked before it is stored, against the current query, the open browse or the result
 * it continues, so a late one changes nothing but the busy flags.
 */
import '@/ui/i18n/messages/messageSearch';
import { createStore } from 'zustand/vanilla';
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import {
  type MessageSearchGroup,
  type MessageSearchUser,
  toSearchGroups,
  toSearchUsers,
} from '@/im/model/contacts/searchRecords';
import { mergeNativeImDirectoryGroups } from '@/im/model/directoryGroups';
import { type ImRecord, recordsIn } from '@/im/requests/answers';
import { searchImDirectory, searchImGroups, searchImUsers } from '@/im/requests/directory';
import { t } from '@/ui/i18n/t';
import { messagingErrorText } from '../messagingErrorText';

export type MessageSearchMode = 'all' | 'friends' | 'groups';

export interface DirectoryResult {
  /** What it was asked with; it counts for nothing else. */
  readonly query: string;
  readonly users: readonly MessageSearchUser[];
  readonly groups: readonly MessageSearchGroup[];
  readonly page: number;
  readonly hasMore: boolean;
  /** The service has answered. */
  readonly completed: boolean;
  readonly error: string | null;
}

interface DirectorySearchState {
  readonly result: DirectoryResult | null;
  readonly searching: boolean;
  readonly browsing: boolean;
  readonly loadingMore: boolean;
}

export interface DirectorySearchOptions {
  /** Does nothing when the service has answered the same query before. */
  readonly reuseCurrentResult?: boolean;
}

const PAGE_SIZE = 20;
const MIN_LENGTH = 2;

/** What the service lists of people and groups. It is asked when the user wants it, never for each letter. */
export function createDirectorySearch(mode: MessageSearchMode, isCurrent: () => boolean) {
  const store = createStore<DirectorySearchState>(() => ({
    result: null,
    searching: false,
    browsing: false,
    loadingMore: false,
  }));
  // Kept outside the store, so typing alone notifies no subscriber.
  let query = '';

  // Starts from the held result only if it belongs to the same query; otherwise the lists of
  // another query would show under this one.
  const resultFor = (sought: string): DirectoryResult => {
    const { result } = store.getState();
    return result?.query === sought ? result : { ...NOTHING, query: sought };
  };

  async function search(options: DirectorySearchOptions, onStart: (query: string) => void) {
    const sought = query;
    // Spreading counts code points, not UTF-16 units: a lone emoji whose length is 2 counts as 1
    // here and is too short.
    const isTooShort = [...sought].length < MIN_LENGTH;
    if (isTooShort || store.getState().searching || !isCurrent()) return;
    if (options.reuseCurrentResult && resultFor(sought).completed) return;
    const show = (changes: Partial<DirectoryResult>) => {
      // Typing on during the request makes `sought` differ from `query`, and the answer is
      // dropped; `searching` is still cleared at the end.
      if (!isCurrent() || sought !== query) return;
      const result = { ...resultFor(sought), page: 1, hasMore: false, ...changes };
      store.setState({ result });
    };
    onStart(sought);
    store.setState({ searching: true });
    try {
      show({ ...(await SEARCHES[mode](sought)), completed: true, error: null });
    } catch (error) {
      captureError(error, { operation: 'native_im_directory_search' });
      // Only the error changes here, so users and groups already found for the same query stay
      // visible.
      show({ error: messagingErrorText(error, 'social.searchFailed') });
    } finally {
      store.setState({ searching: false });
    }
  }

  /** The first page of all groups. What this gives ends the work. */
  function browse(): () => void {
    let isOpen = true;
    const show = (result: DirectoryResult) => {
      if (isOpen && isCurrent()) store.setState({ result });
    };
    const load = async () => {
      try {
        show({ ...NOTHING, ...(await readGroupPage(1)), completed: true });
      } catch (error) {
        captureError(error, { operation: 'native_im_group_directory_browse' });
        // This code counts as an empty directory: the failure is still captured, but no error text
        // is shown.
        const hasNone =
          error instanceof AppBusinessError && error.code === WalletCoreErrorCode.DataUndefined;
        const text = hasNone ? null : messagingErrorText(error, 'social.searchFailed');
        show({ ...NOTHING, error: text });
      } finally {
        // After closing, a newer browse may own the flag, so a late answer must leave it alone.
        if (isOpen) store.setState({ browsing: false });
      }
    };
    store.setState({ browsing: true });
    void load();
    return () => {
      isOpen = false;
      store.setState({ browsing: false });
    };
  }

  async function loadMore(): Promise<void> {
    const { result: start, searching, browsing, loadingMore } = store.getState();
    const isBusy = searching || browsing || loadingMore;
    // Only a browsed list goes on: search results carry `hasMore: false`, and with no result the
    // optional chain gives undefined, which also returns here.
    if (query !== '' || start?.query !== '' || !start.hasMore || isBusy || !isCurrent()) return;
    const show = (changes: Partial<DirectoryResult>) => {
      // Comparing by identity drops the page if a search or browse has replaced the list
      // meanwhile; otherwise the older list would overwrite the newer one.
      if (isCurrent() && store.getState().result === start) {
        store.setState({ result: { ...start, ...changes } });
      }
    };
    store.setState({ loadingMore: true });
    try {
      const page = await readGroupPage(start.page + 1);
      const groups = mergeNativeImDirectoryGroups(start.groups, page.groups);
      show({ ...page, groups, error: null });
    } catch (error) {
      captureError(error, { operation: 'native_im_search_groups_more' });
      // The page number stays as it was: if page 2 fails after page 1, the next call asks for page
      // 2 again.
      show({ error: t('social.groupLoadMoreFailed') });
    } finally {
      store.setState({ loadingMore: false });
    }
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    /** What the user has typed by now: answers to anything else come too late. */
    setQuery: (typed: string) => {
      query = typed;
    },
    search,
    browse,
    loadMore,
  };
}

const NOTHING: DirectoryResult = {
  query: '',
  users: [],
  groups: [],
  page: 1,
  hasMore: false,
  completed: false,
  error: null,
};

const usersIn = (answer: ImRecord) => toSearchUsers(recordsIn(answer, 'users'));
const groupsIn = (answer: ImRecord) => toSearchGroups(recordsIn(answer, 'groups'));

const SEARCHES: Record<MessageSearchMode, (query: string) => Promise<Partial<DirectoryResult>>> = {
  all: async (query) => {
    const answer = await searchImDirectory(query);
    return { users: usersIn(answer), groups: groupsIn(answer) };
  },
  friends: async (query) => ({ users: usersIn(await searchImUsers(query)) }),
  groups: async (query) => ({ groups: groupsIn(await searchImGroups(query, 1, PAGE_SIZE)) }),
};

/**
 * Without a usable page number in the answer, the one asked for counts: after asking for 3, the
 * next call asks for 4. Anything but a literal true in `hasMore` ends the paging.
 */
async function readGroupPage(page: number) {
  const answer = await searchImGroups('', page, PAGE_SIZE);
  return {
    groups: groupsIn(answer),
    page: Number.isSafeInteger(answer.page) ? Number(answer.page) : page,
    hasMore: answer.hasMore === true,
  };
}
