/*
 * Fills the messaging store from what is stored for an account, then passes each later change of
 * that store on to be saved. The two halves meet in hydratedScope: reading sets it at the end, and
 * saving waits until it is the very same object as accountScope. A new scope object therefore
 * starts the round again, even with an equal address. A failed read leaves it unset, so what is in
 * memory never replaces records that couldn't be read.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import type { LegacyImHistory } from '../storage/legacyCache';
import type { ImAccountScope, NativeImCacheSnapshot } from '../storage/snapshot/types';
import {
  readNativeImCache,
  repairNativeImCache,
  retryNativeImCacheWrite,
  saveNativeImCache,
} from '../storage/snapshotCache';
import { createLocalCache, type NativeImStoreValues, readLocalCache } from './localCache';
import { useLegacyImHistory } from './useLegacyImHistory';

type Profiles = NativeImCacheSnapshot['profiles'];

interface LocalCacheInput extends NativeImStoreValues {
  /** Whose history of the older chat service is shown. */
  readonly legacyOwnerUserId?: string;
  /** A new record stands for a store that was emptied, and has to be filled anew. */
  readonly accountScope?: ImAccountScope;
  readonly setConversations: (conversations: NativeImCacheSnapshot['conversations']) => void;
  readonly setMessages: (messages: NativeImCacheSnapshot['messages']) => void;
  readonly setGroups: (groups: NativeImCacheSnapshot['groups']) => void;
  readonly setPrivateConversations: (
    conversations: NativeImCacheSnapshot['privateConversations'],
  ) => void;
  readonly setProfiles: (update: Profiles | ((held: Profiles) => Profiles)) => void;
}

interface NativeImLocalCache {
  readonly accountScope?: ImAccountScope;
  readonly legacyHistory: LegacyImHistory | null;
  readonly cacheHydrated: boolean;
  /** Fails when what is stored can't be read. */
  readonly hydrationPromiseRef: RefObject<Promise<void>>;
}

const NOTHING_TO_READ = Promise.resolve();

/** Fills the messaging store with what this phone has of the account, and keeps that up to date. */
export function useNativeImLocalCache(input: LocalCacheInput): NativeImLocalCache {
  const { accountScope, legacyOwnerUserId } = input;
  const { conversations, messages, groups, privateConversations, profiles } = input;
  const { setConversations, setMessages, setGroups, setPrivateConversations, setProfiles } = input;
  const [cache] = useState(() =>
    createLocalCache({ save: saveNativeImCache, retry: retryNativeImCacheWrite }),
  );
  const [hydratedScope, setHydratedScope] = useState<ImAccountScope>();
  const hydrationPromiseRef = useRef(NOTHING_TO_READ);
  // False in the very render that brings a new scope, before an effect has run. Without an account
  // both sides can be undefined and this is true, which is why saving checks accountScope as well.
  const cacheHydrated = hydratedScope === accountScope;

  useEffect(() => (accountScope ? cache.watch(accountScope) : undefined), [cache, accountScope]);

  const legacyHistory = useLegacyImHistory(accountScope, legacyOwnerUserId, setProfiles);

  useEffect(() => {
    let isCurrent = true;
    const hydrate = async (scope: ImAccountScope) => {
      const ports = { read: readNativeImCache, repair: repairNativeImCache };
      const snapshot = await readLocalCache(ports, scope);
      // The scope may have changed during the read; a late snapshot would put one account's
      // messages into the store of another.
      if (!isCurrent) return;
      if (snapshot) {
        setConversations(snapshot.conversations.filter(({ kind }) => kind !== 'private'));
        setMessages(snapshot.messages);
        setGroups(snapshot.groups);
        setPrivateConversations(snapshot.privateConversations);
        setProfiles(snapshot.profiles);
      }
      // Also set when there was no snapshot, or a new account would never be saved. It follows the
      // setters without a wait between, so React renders them together and the first save sees the
      // loaded values.
      setHydratedScope(scope);
    };
    // Matters when the same scope object comes back after a time without one: it would otherwise
    // count as hydrated at once, before its records are read again.
    setHydratedScope(undefined);
    const hydration = accountScope ? hydrate(accountScope) : NOTHING_TO_READ;
    // Keeps a failure from being reported as unhandled when nobody awaits it. The ref holds the
    // original promise, which still rejects.
    hydration.catch(() => undefined);
    hydrationPromiseRef.current = hydration;
    return () => {
      isCurrent = false;
    };
  }, [
    accountScope,
    setConversations,
    setMessages,
    setGroups,
    setPrivateConversations,
    setProfiles,
  ]);

  useEffect(() => {
    if (!accountScope || !cacheHydrated) return;
    cache.update(accountScope, { conversations, messages, groups, privateConversations, profiles });
  }, [
    cache,
    accountScope,
    cacheHydrated,
    conversations,
    messages,
    groups,
    privateConversations,
    profiles,
  ]);

  return { accountScope, legacyHistory, cacheHydrated, hydrationPromiseRef };
}
