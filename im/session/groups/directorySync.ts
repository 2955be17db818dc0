/*
 * Watches the session, the account and the language, and starts refreshes when one of them changes
 * in a way that matters. Each change goes through `follow`: it forgets what belonged to another
 * user, brings the lists up to date, and starts, keeps or ends the running resync of directories.
 * `synced` remembers for whom and in which language the lists were last refreshed, `last` the
 * circumstances seen before.
 */
import { shallow } from 'zustand/vanilla/shallow';
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { i18n } from '@/ui/i18n/i18n';
import { clearChatAccessCache, clearChatDetailsCache } from '../caches/chatAccessCaches';
import type { NativeImStore } from '../nativeImStore';
import { resyncDirectories } from './resyncDirectories';

interface DirectorySyncPorts {
  /** Whose messages this phone keeps. */
  readonly getAccountId: () => string | undefined;
  readonly getPath: () => string;
  /** Whether what the open group shows needs no look at the service yet. */
  readonly isGroupFresh: (membershipScope: string) => boolean;
  readonly refreshGroups: () => Promise<void>;
}

interface Circumstances {
  readonly accountId: string | undefined;
  readonly userId: string | undefined;
  readonly generation: number;
  readonly isEnabled: boolean;
  readonly isConnected: boolean;
  readonly isIdle: boolean;
  readonly language: string;
}

/**
 * Keeps lists and the open group current while messages arrive, for each user and in each language. Gives the
 * function that ends it.
 */
export function keepDirectoriesInSync(store: NativeImStore, ports: DirectorySyncPorts): () => void {
  /** Whose lists were brought up to date last. */
  let synced: Pick<Circumstances, 'accountId' | 'userId' | 'language'> | null = null;
  let last: Circumstances | undefined;
  let endResync = () => {};

  function read(): Circumstances {
    const { connection, payload, session, walletIdentityStatus } = store.getSnapshot();
    return {
      accountId: ports.getAccountId(),
      userId: payload?.userId,
      generation: session.generationRef.current,
      isEnabled: walletIdentityStatus === 'ready',
      isConnected: connection === 'connected',
      isIdle: connection === 'idle',
      language: i18n.language,
    };
  }

  function forgetOthers({ accountId, userId, isIdle, isEnabled }: Circumstances): void {
    const isOther =
      (accountId !== undefined && accountId !== synced?.accountId) ||
      (userId === undefined ? isIdle : userId !== synced?.userId);
    if (synced && isOther) {
      clearChatAccessCache();
      clearChatDetailsCache();
    }
    // Without an enabled session the caches stay, but the next sync counts as a first one and
    // loads the user's profile again.
    if (isOther || !isEnabled) synced = null;
  }

  function sync({ accountId, userId, language }: Circumstances): void {
    // Returns before `synced` is set, so lists don't count as brought up to date while the app
    // isn't active.
    if (!accountId || !userId || appState.current() !== 'active') return;
    const previous = synced;
    synced = { accountId, userId, language };
    // `forgetOthers` has cleared `synced` for anybody else, so this is the same user in a new
    // language: from 'en' to 'de' just the groups are fetched again.
    if (previous && previous.language !== language) {
      ports
        .refreshGroups()
        .catch((error) => captureError(error, { operation: 'native_im_language_groups_refresh' }));
      return;
    }
    const { refresh, hydrateProfiles } = store.getSnapshot();
    void refresh({ background: true });
    if (!previous) void hydrateProfiles([userId]);
  }

  function follow(): void {
    const next = read();
    // The store reports changes of any kind, such as new messages. Comparing these seven values
    // keeps them from starting a refresh.
    if (last && shallow(last, next)) return;
    const { userId, generation, isEnabled, isConnected, accountId } = next;
    // Read from the circumstances before, hence ahead of `last = next`. It holds when user,
    // account and generation are unchanged, as after a mere change of language, and the running
    // resync then goes on.
    const isResyncing =
      last?.isConnected &&
      last.isEnabled &&
      last.userId === userId &&
      last.accountId === accountId &&
      last.generation === generation;
    last = next;
    // Has to come before `sync`, which would otherwise take another user's `synced` for this
    // one's.
    forgetOthers(next);
    const canSync = isEnabled && isConnected;
    if (canSync) sync(next);
    if (canSync && isResyncing) return;
    // The old resync ends before a new one begins, and the empty function keeps it from being
    // ended twice.
    endResync();
    endResync = () => {};
    if (!canSync || !userId) return;
    const { refresh } = store.getSnapshot();
    endResync = resyncDirectories({ ...ports, userId, generation, refresh });
  }

  const unsubscribe = store.subscribe(follow);
  i18n.on('languageChanged', follow);
  // Subscribing reports later changes only, so the present state is handled here.
  follow();
  return () => {
    unsubscribe();
    i18n.off('languageChanged', follow);
    endResync();
  };
}
