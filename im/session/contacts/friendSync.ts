import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { type MessageSearchUser, toSearchUsers } from '@/im/model/contacts/searchRecords';
import { listImSocialFriendsPage } from '@/im/requests/relationships';
import { clock } from '@/platform/clock/clock';

interface FriendSyncState {
  readonly users: readonly MessageSearchUser[];
  /** True until the first run has ended. */
  readonly loading: boolean;
  readonly failed: boolean;
}

const PAGE_SIZE = 100;
/** Whoever comes back soon finds them as they were. */
const FRESH_MS = 30_000;

/** All friends of one user, whose profiles `hydrate` has the account learn. */
export function createFriendSync(
  userId: string,
  hydrate: (userIds: readonly string[]) => Promise<void>,
  isCurrent: () => boolean,
) {
  const store = createStore<FriendSyncState>(() => ({ users: [], loading: true, failed: false }));
  let last: { readonly cause: string; readonly at: number } | undefined;

  async function load(isWanted: () => boolean): Promise<void> {
    const found = new Map<string, MessageSearchUser>();
    const scope = {
      requireCurrent: () => {
        if (!isWanted()) throw new Error('Stale contact search sync');
      },
    };
    let offset = 0;
    for (let hasMore = true; hasMore && isWanted(); ) {
      const page = await listImSocialFriendsPage(PAGE_SIZE, offset, scope);
      const known = found.size;
      const users = toSearchUsers(page.users).filter((user) => user.userId !== userId);
      for (const user of users) found.set(user.userId, user);
      hasMore = page.hasMore;
      if (hasMore && found.size === known) throw new Error('Contact pagination made no progress');
      store.setState({ users: [...found.values()], loading: hasMore });
      await hydrate(users.map((user) => user.userId));
      offset += page.users.length;
    }
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    /**
     * Reads them anew, unless that was done for the same cause within the last half minute. Those of before
     * stay until then. What this gives ends the work.
     */
    run: (cause: string): (() => void) => {
      let isOpen = true;
      const isWanted = () => isOpen && isCurrent();
      if (last?.cause === cause && clock.now() - last.at < FRESH_MS) return () => undefined;
      store.setState({ loading: true, failed: false });
      load(isWanted).then(
        () => {
          if (isWanted()) last = { cause, at: clock.now() };
        },
        (error: unknown) => {
          if (!isWanted()) return;
          captureError(error, { operation: 'native_im_search_contacts_sync' });
          store.setState({ loading: false, failed: true });
        },
      );
      return () => {
        isOpen = false;
      };
    },
  };
}
