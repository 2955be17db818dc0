/*
 * Holds the state behind the page of server favourites and changes it after each answer from the
 * service. Every request runs through one error trap, which turns a failure into the error text of
 * the state, and actions on folders and items also pass a guard that refuses a second run of the
 * same key. After each wait the code asks isCurrent again, so an answer for a session that has
 * ended changes no lists. Lists are read afresh from the state after a request, because other
 * actions may have changed them meanwhile.
 */
import '@/ui/i18n/messages/favoriteFolders';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImRecord } from '@/im/requests/answers';
import {
  createImSocialFolder,
  deleteImSocialFavoriteItem,
  deleteImSocialFolder,
  listImSocialFavoriteItems,
  listImSocialFavorites,
  listImSocialFolders,
  updateImSocialFavoriteItemFolder,
} from '@/im/requests/favorites';
import { listImSocialFriends } from '@/im/requests/relationships';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { appendNew } from '../appendNew';
import {
  FAVORITE_PAGE_SIZE,
  type ImSocialFavoriteItem,
  type ImSocialFavoritePost,
  type ImSocialFolder,
  parseFavoriteItem,
  parseFavoritePost,
  parseFolder,
  readPage,
} from '../server/favoriteRecords';

/**
 * A number is the id of a folder; 'unfiled' stands for items whose folderId is 0.
 */
export type FolderFilter = 'all' | 'unfiled' | number;

interface FavoriteDirectoryState {
  /** Saved in the feed. */
  readonly posts: readonly ImSocialFavoritePost[];
  readonly items: readonly ImSocialFavoriteItem[];
  readonly folders: readonly ImSocialFolder[];
  /** To whom favourites can go. */
  readonly friends: readonly ImRecord[];
  readonly filter: FolderFilter;
  /** The name of a folder to be. */
  readonly draft: string;
  /** Being sent, moved or deleted. */
  readonly busyId: string | number | null;
  readonly loading: boolean;
  readonly refreshing: boolean;
  readonly loadingMore: boolean;
  readonly hasMorePosts: boolean;
  readonly hasMoreItems: boolean;
  readonly error: string | null;
}

/**
 * Starting with loading set keeps loadMore from asking for pages before the first load has ended.
 */
const START: FavoriteDirectoryState = {
  posts: [],
  items: [],
  folders: [],
  friends: [],
  filter: 'all',
  draft: '',
  busyId: null,
  loading: true,
  refreshing: false,
  loadingMore: false,
  hasMorePosts: false,
  hasMoreItems: false,
  error: null,
};

/** The favourites that the service keeps for one user, and their folders. */
export class FavoriteDirectory extends StateHolder<FavoriteDirectoryState> {
  /** Each action once at a time. */
  readonly #running = new Set<string>();

  constructor(readonly isCurrent: () => boolean) {
    super(START);
  }

  /**
   * The actions are arrow functions held in fields, so a component can pass them on as bare
   * callbacks without losing this.
   */
  readonly setFilter = (filter: FolderFilter): void => this.change({ filter });
  readonly setDraft = (draft: string): void => this.change({ draft });
  readonly setBusy = (busyId: string | number | null): void => this.change({ busyId });
  readonly setError = (error: string | null): void => this.change({ error });

  readonly load = async (isPulled = false): Promise<void> => {
    if (!this.isCurrent()) return;
    // A pull shows the refresh control and a plain load the loading notice; both first clear the
    // last error.
    this.change({ error: null, ...(isPulled ? { refreshing: true } : { loading: true }) });
    await this.#try(async () => {
      // The four answers are taken together: if one request fails, none of the lists changes and
      // only the error is set.
      const [posts, friends, items, folders] = await Promise.all([
        loadPosts(0),
        listImSocialFriends(),
        loadItems(0),
        listImSocialFolders(),
      ]);
      if (!this.isCurrent()) return;
      this.change({
        posts: posts.records,
        hasMorePosts: posts.hasMore,
        items: items.records,
        hasMoreItems: items.hasMore,
        friends,
        folders: readPage(folders, 'folders', parseFolder).records,
      });
    });
    // Reached after a failure as well, since #try doesn't pass the error on, so neither sign of
    // waiting stays behind.
    if (this.isCurrent()) this.change({ loading: false, refreshing: false });
  };

  readonly loadMore = async (): Promise<void> => {
    const { posts, items, hasMorePosts, hasMoreItems, loading, loadingMore } = this.getState();
    const isDone = !hasMorePosts && !hasMoreItems;
    // Scrolling calls this again and again, so repeated calls end here while a page is on its way
    // or when both lists are complete.
    if (isDone || loading || loadingMore || !this.isCurrent()) return;
    this.change({ loadingMore: true });
    await this.#try(async () => {
      // The number of records held is the next offset: with 40 posts held, the next page starts at
      // 40. A list that is complete isn't asked for, and its flag stays false below. If a request
      // fails, both flags keep their values and a later scroll tries again.
      const [nextPosts, nextItems] = await Promise.all([
        hasMorePosts ? loadPosts(posts.length) : undefined,
        hasMoreItems ? loadItems(items.length) : undefined,
      ]);
      if (!this.isCurrent()) return;
      // The lists from before the wait may be out of date, for instance when an item was deleted
      // meanwhile; appending to them would bring it back.
      const held = this.getState();
      this.change({
        posts: appendNew(held.posts, nextPosts?.records ?? []),
        hasMorePosts: nextPosts?.hasMore ?? false,
        items: appendNew(held.items, nextItems?.records ?? []),
        hasMoreItems: nextItems?.hasMore ?? false,
      });
    });
    if (this.isCurrent()) this.change({ loadingMore: false });
  };

  readonly createFolder = (): Promise<void> =>
    this.#run('folder:create', async () => {
      const draft = this.getState().draft.trim();
      // A name of nothing but spaces sends no request and leaves the draft as it is.
      if (!draft) return;
      const folder = parseFolder(await createImSocialFolder(draft));
      if (!this.isCurrent()) return;
      // An answer that can't be read counts as a failure, and the draft stays in the field for
      // another try.
      if (!folder) throw new Error('social.unableToLoad');
      this.change({ folders: [...this.getState().folders, folder], draft: '' });
    });

  readonly removeFolder = ({ id }: ImSocialFolder): Promise<void> =>
    this.#run(`folder:delete:${id}`, async () => {
      await deleteImSocialFolder(id);
      if (!this.isCurrent()) return;
      const { folders, items } = this.getState();
      // The items of the folder are kept and become unfiled: after folder 7 is deleted, an item
      // with folderId 7 holds 0. The filter goes back to 'all' whichever folder was chosen, so it
      // can't point to one that is gone.
      this.change({
        folders: folders.filter((folder) => folder.id !== id),
        items: items.map((item) => (item.folderId === id ? { ...item, folderId: 0 } : item)),
        filter: 'all',
      });
    });

  /** Without a folder: out of the one where it lies. */
  readonly moveItem = ({ id }: ImSocialFavoriteItem, folderId?: number): Promise<void> =>
    this.#runOn(id, `item:move:${id}`, async () => {
      const moved = parseFavoriteItem(await updateImSocialFavoriteItemFolder(id, folderId));
      // The record from the answer replaces the held one; if it can't be read, the list stays
      // unchanged.
      if (!this.isCurrent() || !moved) return;
      const { items } = this.getState();
      this.change({ items: items.map((item) => (item.id === moved.id ? moved : item)) });
    });

  readonly removeItem = ({ id }: ImSocialFavoriteItem): Promise<void> =>
    this.#runOn(id, `item:delete:${id}`, async () => {
      await deleteImSocialFavoriteItem(id);
      if (!this.isCurrent()) return;
      this.change({ items: this.getState().items.filter((item) => item.id !== id) });
    });

  /**
   * Adds the busy mark to #run. It is set inside the guarded work, so a refused second press
   * doesn't touch it, and the finally block clears it when the work fails too.
   */
  #runOn(id: string | number, key: string, work: () => Promise<void>): Promise<void> {
    return this.#run(key, async () => {
      this.setBusy(id);
      try {
        await work();
      } finally {
        this.setBusy(null);
      }
    });
  }

  async #run(key: string, work: () => Promise<void>): Promise<void> {
    // No wait lies between this check and the add below, so two quick presses can't both get
    // through.
    if (this.#running.has(key) || !this.isCurrent()) return;
    this.#running.add(key);
    await this.#try(work);
    // The key is freed after a failure too, because #try has already dealt with the error;
    // otherwise the action could not be repeated.
    this.#running.delete(key);
  }

  async #try(work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (error) {
      if (this.isCurrent()) this.setError(messagingErrorText(error, 'social.unableToLoad'));
    }
  }
}

/** Those that the filter lets through. */
export function filterItems(
  items: readonly ImSocialFavoriteItem[],
  filter: FolderFilter,
): readonly ImSocialFavoriteItem[] {
  if (filter === 'all') return items;
  const folderId = filter === 'unfiled' ? 0 : filter;
  // Filter 7 keeps the items with folderId 7, while 'unfiled' keeps those with 0.
  return items.filter((item) => item.folderId === folderId);
}

async function loadPosts(offset: number) {
  return readPage(
    await listImSocialFavorites(FAVORITE_PAGE_SIZE, offset),
    'posts',
    parseFavoritePost,
  );
}

async function loadItems(offset: number) {
  return readPage(
    await listImSocialFavoriteItems(FAVORITE_PAGE_SIZE, offset),
    'items',
    parseFavoriteItem,
  );
}
