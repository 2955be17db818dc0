/*
 * Two effects share the work. The first compares account, user and language with those of the last
 * sync, drops the chat caches when the account or user is another, and then refreshes either the
 * groups or everything. The second keeps the lasting resync running while there is a connection
 * and a user. The ref between renders holds whom the last sync was for, and null makes the next
 * one count as the first.
 */
import { useEffect, useRef } from 'react';
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { useLanguage } from '@/ui/i18n/t';
import { clearChatAccessCache, clearChatDetailsCache } from '../caches/chatAccessCaches';
import { useNativeImFields, useNativeImSelector } from '../useNativeIm';
import { resyncDirectories } from './resyncDirectories';

interface DirectorySyncOptions {
  readonly enabled: boolean;
  /** Whose messages this phone keeps. */
  readonly accountId: string | undefined;
  readonly getPath: () => string;
  readonly isGroupFresh: (membershipScope: string) => boolean;
  readonly refreshGroups: () => Promise<void>;
}

interface Synced {
  readonly accountId: string;
  readonly userId: string;
  readonly language: string;
}

/** Keeps lists and the open group current while messages arrive, for each user and in each language. */
export function useNativeImDirectorySync(options: DirectorySyncOptions): void {
  const { enabled, accountId, getPath, isGroupFresh, refreshGroups } = options;
  const { connection, refresh, hydrateProfiles } = useNativeImFields(
    'connection',
    'refresh',
    'hydrateProfiles',
  );
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
  const language = useLanguage();
  const synced = useRef<Synced | null>(null);
  const isConnected = connection === 'connected';
  const isIdle = connection === 'idle';

  useEffect(() => {
    const last = synced.current;
    // A missing account is no change, and a missing user is one only when the connection is idle.
    // While the app reconnects, the caches therefore survive a user that is briefly unknown.
    const isOther =
      (accountId !== undefined && accountId !== last?.accountId) ||
      (userId === undefined ? isIdle : userId !== last?.userId);
    if (last && isOther) {
      clearChatAccessCache();
      clearChatDetailsCache();
      synced.current = null;
    }
    if (!enabled) synced.current = null;
    const isInFront = appState.current() === 'active';
    if (!enabled || !isConnected || !accountId || !userId || !isInFront) return;

    // Read after the resets above, so a change of user gives null here and goes the way of a first
    // sync, even if the language changed too.
    const previous = synced.current;
    synced.current = { accountId, userId, language };
    if (previous && previous.language !== language) {
      refreshGroups().catch((error) =>
        captureError(error, { operation: 'native_im_language_groups_refresh' }),
      );
      return;
    }
    void refresh({ background: true });
    if (!previous) void hydrateProfiles([userId]);
  }, [
    enabled,
    accountId,
    userId,
    isConnected,
    isIdle,
    language,
    refresh,
    refreshGroups,
    hydrateProfiles,
  ]);

  useEffect(() => {
    if (!enabled || !isConnected || !userId) return;
    // The function it gives is the effect's cleanup, so a new generation or user ends the old
    // resync before another starts.
    return resyncDirectories({ userId, generation, getPath, isGroupFresh, refresh });
  }, [enabled, isConnected, userId, generation, getPath, isGroupFresh, refresh]);
}
