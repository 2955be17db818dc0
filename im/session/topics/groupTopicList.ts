import '@/ui/i18n/messages/communityErrors';
import { createStore } from 'zustand/vanilla';
import type { GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { joinPages } from '@/im/model/topics/joinPages';
import { classifyCommunityFailure } from '../groups/communityFailure';
import type { CommunityTask } from './communityTask';
import {
  loadGroupTopicsPage,
  readGroupTopicsPage,
  rememberGroupTopicsPage,
  subscribeGroupTopicsPages,
} from './topicPages';
import type { GroupTopicAccess } from './useGroupTopicAccess';

interface ListPorts {
  /** Of `buildGroupTopicsScope`. */
  readonly topicsScope: string;
  readonly access: GroupTopicAccess;
  /** The page changes only when somebody asks for it; else it follows what anybody reads. */
  readonly isStable: boolean;
}

interface ListState {
  readonly held: GroupTopicsPage | null;
  /** Nobody waits for the read that runs. */
  readonly isQuiet: boolean;
}

interface RefreshOptions {
  readonly force: boolean;
  /** Keeps later topics, and shows nothing of the read. */
  readonly retainLoaded: boolean;
}

type Run = CommunityTask['run'];

export const MAX_GROUP_TOPICS = 300;

export type GroupTopicList = ReturnType<typeof createGroupTopicList>;

/** The topics of one group, as one user may see them now. */
export function createGroupTopicList({ topicsScope, access, isStable }: ListPorts) {
  const { groupId } = access;
  const readCached = () => readGroupTopicsPage(topicsScope)?.page ?? null;
  const store = createStore<ListState>(() => ({ held: readCached(), isQuiet: false }));
  const hold = (held: GroupTopicsPage | null) => store.setState({ held });
  const getPage = () => (isStable ? null : readCached()) ?? store.getState().held;
  let connection: { readonly isUp: boolean; readonly wasUp: boolean } | undefined;
  let isReloadDue = false;

  async function refresh(run: Run, { force, retainLoaded }: RefreshOptions): Promise<void> {
    if (retainLoaded) store.setState({ isQuiet: true });
    const page = await run(async (signal) => {
      const options = { force, retainLoaded: retainLoaded && access.current() };
      try {
        return await loadGroupTopicsPage(
          topicsScope,
          groupId,
          signal,
          access.requireCurrent,
          options,
        );
      } catch (error) {
        const kind = classifyCommunityFailure(error);
        if (kind === 'unavailable' || kind === 'conflict') hold(null);
        throw error;
      }
    });
    if (page && access.current()) hold(readCached() ?? page);
    store.setState({ isQuiet: false });
  }

  return {
    getPage,
    isQuiet: () => store.getState().isQuiet,
    subscribe: (listener: () => void) => {
      const ends = [store.subscribe(listener), subscribeGroupTopicsPages(listener)];
      return () => {
        for (const end of ends) end();
      };
    },
    refresh,

    /** After whatever may have changed the topics, and whenever the list comes to the front. */
    follow: async (run: Run): Promise<void> => {
      if (!access.current() || (isStable && store.getState().held)) return;
      const force = isReloadDue;
      isReloadDue = false;
      await refresh(run, { force, retainLoaded: readCached() !== null });
    },

    /** Whether a reload is due: news may have been missed while the connection was away. */
    noteConnection: (isUp: boolean): boolean => {
      const { isUp: wasUpBefore = isUp, wasUp = false } = connection ?? {};
      if (isUp && !wasUpBefore && wasUp) isReloadDue = true;
      connection = { isUp, wasUp: wasUp || isUp };
      return isUp && isReloadDue;
    },

    /** Whether the list may be another one than what is held. */
    isOutdated: () => readGroupTopicsPage(topicsScope)?.fresh === false,

    loadMore: async ({ run, setError }: Pick<CommunityTask, 'run' | 'setError'>): Promise<void> => {
      const { hasMore, nextCursor: cursor, orderRevision } = getPage() ?? {};
      if (!hasMore || !cursor) return;
      const page = await run((signal) =>
        loadGroupTopicsPage(topicsScope, groupId, signal, access.requireCurrent, { cursor }),
      );
      if (!page || !access.current()) return;
      if (page.orderRevision !== orderRevision) return setError('community.conflict');
      const base = readCached();
      if (base?.orderRevision !== orderRevision || base.nextCursor !== cursor) return;
      const items = joinPages(base.items, page.items, ({ topicId }) => topicId);
      const { pinnedTopics } = base;
      const joined = { ...page, pinnedTopics, items: items.slice(0, MAX_GROUP_TOPICS) };
      const freshTopicIds = page.items.map(({ topicId }) => topicId);
      rememberGroupTopicsPage(topicsScope, groupId, joined, { append: true, freshTopicIds });
      hold(joined);
    },

    /** For changes that this phone has made. */
    setPage: (
      next: GroupTopicsPage | ((held: GroupTopicsPage | null) => GroupTopicsPage),
    ): void => {
      if (!access.current()) return;
      const page = typeof next === 'function' ? next(store.getState().held ?? readCached()) : next;
      rememberGroupTopicsPage(topicsScope, groupId, page);
      hold(page);
    },
  };
}
