/*
 * Holds one group's topics for a screen and keeps them in step with the group. Wallet, session,
 * user and access revision form one scope that keys the list and both tasks, so a change in one of
 * them starts over. The first task serves reads from the top, whether asked for by refresh or by
 * follow; the second serves later pages. The list holds the page, and the hook decides what of it
 * the screen may see.
 */
import '@/ui/i18n/messages/communityErrors';
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import type { GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { appState } from '@/platform/app-state/appState';
import { subscribeAllGroupData } from '../groups/groupRevisions';
import { useGroupMembership } from '../groups/useGroupMembership';
import { useNativeImSelector } from '../useNativeIm';
import { useNativeLivePolling } from '../useNativeLivePolling';
import { createGroupTopicList, type GroupTopicList } from './groupTopicList';
import { buildGroupTopicsScope } from './topicPages';
import { type CommunityTaskHolder, useCommunityTask } from './useCommunityTask';
import { type GroupTopicAccess, useGroupTopicAccess } from './useGroupTopicAccess';

interface GroupTopicsOptions {
  /** The page changes only by what the user does; else it follows the group. */
  readonly stableDirectory?: boolean;
  /** Nothing is read before. */
  readonly enabled?: boolean;
}

interface GroupTopicsResource extends CommunityTaskHolder {
  readonly value: GroupTopicsPage | null;
  readonly setValue: GroupTopicList['setPage'];
  /** Asks the service, unless told that a fresh page will do. */
  readonly refresh: (force?: boolean, retainLoaded?: boolean) => Promise<void>;
  /** A page is shown, and somebody waits for a newer one. */
  readonly refreshing: boolean;
}

export interface GroupTopics {
  readonly access: GroupTopicAccess;
  /** The topics from the first one on. */
  readonly resource: GroupTopicsResource;
  /** Reads later pages. */
  readonly more: CommunityTaskHolder;
  readonly page: GroupTopicsPage | null;
  readonly loadMore: () => Promise<void>;
}

export function useGroupTopics(groupId: string, options: GroupTopicsOptions = {}): GroupTopics {
  const { stableDirectory = false, enabled = true } = options;
  const access = useGroupTopicAccess(groupId);
  const { userId, scope: membershipScope } = useGroupMembership(groupId);
  const sessionGeneration = useNativeImSelector(({ session }) => session.generationRef.current);
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const walletScope = useSyncExternalStore(
    subscribeWalletCoreSessionScope,
    getWalletCoreSessionScope,
  );
  const topicsScope = buildGroupTopicsScope({
    walletScope,
    sessionGeneration,
    userId,
    groupId,
    accessRevision: access.revision,
  });
  const list = useMemo(
    () => createGroupTopicList({ topicsScope, access, isStable: stableDirectory }),
    [topicsScope, access, stableDirectory],
  );
  const held = useSyncExternalStore(list.subscribe, list.getPage);
  const isQuiet = useSyncExternalStore(list.subscribe, list.isQuiet);
  const first = useCommunityTask(`group-topics:${topicsScope}`, enabled);
  // A task apart from the first, with its own busy and error: a later page that fails doesn't hide
  // the topics already shown.
  const more = useCommunityTask(`group-topics:${topicsScope}:more`, enabled);

  const follow = useNativeLivePolling({
    roomId: groupId,
    scopeKey: topicsScope,
    intervalMs: null,
    operation: 'group_topics_refresh',
    enabled: enabled && groupId !== '' && userId !== '',
    load: async (isValid) => {
      if (isValid()) await list.follow(first.run);
    },
  });
  useEffect(() => {
    // The list is told of the connection before `enabled` is looked at, so it hears of changes
    // while reading is off, too.
    if (list.noteConnection(isConnected) && enabled) void follow();
  }, [list, isConnected, enabled, follow]);
  useEffect(() => {
    if (!enabled || stableDirectory) return;
    // Any signal of this group will do once the list is outdated; otherwise it must name the
    // channels. Access changes are passed over, since a new access revision already makes a new
    // scope and list. Nothing is read unless the app is active.
    return subscribeAllGroupData(({ scope, accessChanged, resources }) => {
      const isOfTopics = resources.includes('channels') || list.isOutdated();
      if (scope !== membershipScope || accessChanged || !isOfTopics) return;
      if (appState.current() === 'active') void follow();
    });
  }, [list, membershipScope, enabled, stableDirectory, follow]);

  // Only the view is emptied. The list keeps its page, which shows again once the error is gone.
  const isRefused = first.error === 'community.unavailable' || first.error === 'community.conflict';
  const page = isRefused ? null : held;
  // A quiet read doesn't count as busy for the screen.
  const busy = first.busy && !isQuiet;
  return {
    access,
    more,
    page,
    resource: {
      ...first,
      busy,
      value: page,
      setValue: list.setPage,
      // Without arguments the service is asked; refresh(false) settles for a page that is still
      // fresh.
      refresh: (force = true, retainLoaded = false) =>
        list.refresh(first.run, { force, retainLoaded }),
      refreshing: busy && page !== null,
    },
    loadMore: async () => {
      // Looks at the task's own busy, not the one shown, so a quiet read holds back later pages as
      // well.
      if (!first.busy && !more.busy) await list.loadMore(more);
    },
  };
}
