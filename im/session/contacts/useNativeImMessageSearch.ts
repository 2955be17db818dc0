/*
 * Turns the typed text into one record of results. The trimmed text goes straight to the directory
 * and message-hit holders, whose states come back through subscriptions, while a deferred copy of
 * it drives the lookups in what the store holds. An answer from either holder is merged in only if
 * its query equals the deferred one, so lists for different texts don't mix. Both holders get the
 * operation scope's check, which also guards changes of the history.
 */
import { useDeferredValue, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import {
  findLocalGroups,
  findLocalUsers,
  findRemarkedUsers,
} from '@/im/model/contacts/localMatches';
import {
  forgetSearchedTexts,
  mergeMessageSearchMessages,
  mergeMessageSearchUsers,
  searchCachedMessages,
  updateMessageSearchHistory,
} from '@/im/model/contacts/messageSearch';
import {
  type MessageSearchGroup,
  type MessageSearchUser,
  toSearchUsers,
} from '@/im/model/contacts/searchRecords';
import { mergeNativeImDirectoryGroups } from '@/im/model/directoryGroups';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { t } from '@/ui/i18n/t';
import { useNativeImFields } from '../useNativeIm';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useNativeImProfilesOf } from '../useNativeImProfilesOf';
import {
  createDirectorySearch,
  type DirectorySearchOptions,
  type MessageSearchMode,
} from './directorySearch';
import { createMessageHits } from './messageHits';
import { readSearchHistory, storeSearchHistory } from './searchHistory';
import { useNativeImContactRemarks } from './useNativeImContactRemarks';
import { useNativeImSearchContacts } from './useNativeImSearchContacts';

export interface NativeImMessageSearch {
  /** What the results are for: they may come a little after the letters. */
  readonly query: string;
  readonly users: readonly MessageSearchUser[];
  readonly groups: readonly MessageSearchGroup[];
  /** The newest first. */
  readonly matches: readonly NativeImMessage[];
  readonly loading: boolean;
  readonly loadingMore: boolean;
  /**
   * A directory error goes before one of the message search, and both show only with the query
   * they belong to.
   */
  readonly error: string | null;
  readonly contactsError: string | null;
  readonly retryContacts: () => void;
  /** The directory is being asked. */
  readonly remoteLoading: boolean;
  /** The latest search first. */
  readonly history: readonly string[];
  /** Without an entry, all are forgotten. */
  readonly saveHistory: (entry?: string) => void;
  readonly loadMore: () => void;
  readonly search: (options?: DirectorySearchOptions) => void;
}

/**
 * One shared empty list, so a scope without people gives the same array on each render.
 */
const NOBODY: readonly MessageSearchUser[] = [];
const NO_GROUPS: readonly MessageSearchGroup[] = [];
const NO_MESSAGES: readonly NativeImMessage[] = [];

/**
 * People, groups and messages for what the user types: from the phone with each letter, from the chats' service
 * when typing rests, from the directory when the user asks for it. In `MessagingGate`.
 */
export function useNativeImMessageSearch(
  text: string,
  mode: MessageSearchMode,
  target: MessageSearchMode = mode,
): NativeImMessageSearch {
  const typed = text.trim();
  // The target narrows only a search of everything: mode 'all' with target 'groups' gives
  // 'groups', while mode 'friends' stays 'friends' whatever the target.
  const scope = mode === 'all' ? target : mode;
  const { payload, connection } = useNativeImFields('payload', 'connection');
  const userId = payload?.userId ?? '';
  const isCurrent = useNativeImOperationScope(`message-search:${mode}`);

  // The initializer runs only at mount, so the holder keeps the mode and the scope check it was
  // made with.
  const [directory] = useState(() => createDirectorySearch(mode, isCurrent));
  const asked = useSyncExternalStore(directory.subscribe, directory.getState);
  useEffect(() => {
    directory.setQuery(typed);
    // With nothing typed, group mode browses instead. What browse gives back serves as the
    // effect's cleanup, so typing a letter or leaving calls it.
    return mode === 'groups' && typed === '' ? directory.browse() : undefined;
  }, [directory, mode, typed]);

  const [hits] = useState(() => createMessageHits(userId, isCurrent));
  const hit = useSyncExternalStore(hits.subscribe, hits.getState);
  // When the connection comes back this turns true again, and the effect below repeats the search
  // for the same text.
  const seeksMessages = scope === 'all' && typed !== '' && connection === 'connected';
  useEffect(() => (seeksMessages ? hits.search(typed) : undefined), [hits, seeksMessages, typed]);

  const contacts = useNativeImSearchContacts(mode !== 'groups');
  // Matching many people and messages may be slow, so it runs on a text that can lag behind: typed
  // may be 'anna' while query is still 'ann'.
  const query = useDeferredValue(typed);
  const local = useLocalMatches(query, contacts.users, userId);
  // An answer for another text counts as none: while query is 'ann', a result for 'anna' is held
  // back until the deferred text catches up.
  const result = asked.result?.query === query ? asked.result : null;
  const found = hit.query === query ? hit : null;
  const messages = useMemo(
    () => mergeMessageSearchMessages([...local.messages, ...(found?.messages ?? NO_MESSAGES)]),
    [local.messages, found?.messages],
  );

  const [history, setHistory] = useState(() => readSearchHistory(userId));
  // Without an entry the next list is empty, which clears both the shown and the stored history.
  // Once the scope has ended, neither changes.
  const saveHistory = (entry?: string) => {
    if (!isCurrent()) return;
    const next = entry === undefined ? [] : updateMessageSearchHistory(history, entry);
    setHistory(next);
    storeSearchHistory(userId, next);
  };

  const remoteLoading = asked.searching || asked.browsing;
  // Right after a letter is typed the holder still has the former text, as its effect hasn't run
  // yet. With typed 'cat' and a finished hit for 'ca', this is already true, so the screen doesn't
  // seem done for a moment.
  const isSeekingMessages = seeksMessages && (hit.query !== typed || hit.loading);
  const hitError = found?.error ? t(found.error) : null;
  // The scope decides which lists may be filled: 'groups' has no users, 'friends' has no groups,
  // and messages come only with 'all'.
  return {
    query,
    users:
      scope === 'groups' ? NOBODY : mergeMessageSearchUsers(local.users, result?.users ?? NOBODY),
    groups:
      scope === 'friends'
        ? NO_GROUPS
        : mergeNativeImDirectoryGroups(result?.groups ?? NO_GROUPS, local.groups),
    matches: scope === 'all' ? messages : NO_MESSAGES,
    loading: remoteLoading || isSeekingMessages || contacts.loading,
    loadingMore: asked.loadingMore,
    error: result?.error ?? hitError,
    contactsError: contacts.failed ? t('social.messageUpgradeContactsSyncFailed') : null,
    retryContacts: contacts.reload,
    remoteLoading,
    history,
    saveHistory,
    loadMore: () => void directory.loadMore(),
    // The callback belongs to the render that made it, so an entry is added to the history as it
    // was in that render.
    search: (options = {}) => void directory.search(options, saveHistory),
  };
}

/** What the phone knows; of many friends and messages, that takes a while. */
function useLocalMatches(query: string, friends: readonly MessageSearchUser[], ownUserId: string) {
  const { profiles, groups, messages, conversations } = useNativeImFields(
    'profiles',
    'groups',
    'messages',
    'conversations',
  );
  const { remarks } = useNativeImContactRemarks();
  const people = useMemo(
    () => mergeMessageSearchUsers(toSearchUsers(profiles.values()), friends),
    [profiles, friends],
  );
  // Each kind of match is memoised by its own inputs, so a new message doesn't start the search
  // through people again.
  const foundUsers = useMemo(
    () => findLocalUsers(query, people, remarks, ownUserId),
    [query, people, remarks, ownUserId],
  );
  const foundGroups = useMemo(() => findLocalGroups(query, groups), [query, groups]);
  const foundMessages = useMemo(
    () => searchCachedMessages(query, messages, conversations),
    [query, messages, conversations],
  );
  useNativeImProfilesOf(findRemarkedUsers(query, remarks));
  // The arrow returns forgetSearchedTexts without calling it, so React runs it as the cleanup on
  // unmount and nothing happens on mount.
  useEffect(() => forgetSearchedTexts, []);
  return { users: foundUsers, groups: foundGroups, messages: foundMessages };
}
