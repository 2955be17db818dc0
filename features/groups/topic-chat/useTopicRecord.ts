/*
 * Reads one topic for the chat through a resource keyed by group, topic and access revision, and
 * hands back the topic, its error and whether it is busy. An ordinary load takes a fresh copy from
 * the session's topic cache if there is one, and asks the service otherwise. A reload sets a flag
 * that makes the next load pass over that copy.
 */
import { useState } from 'react';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { getGroupTopic } from '@/im/requests/groups/topics';
import {
  buildGroupTopicsScope,
  invalidateGroupTopicsPageCache,
  readFreshGroupTopic,
  readRetainedGroupTopic,
} from '@/im/session/topics/topicPages';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useNativeImStateReader } from '@/im/session/useNativeIm';

/** What the service tells of one topic; until it does, what the list of topics told. */
export function useTopicRecord(topicId: string, access: GroupTopicAccess) {
  const { groupId, revision } = access;
  const readState = useNativeImStateReader();
  // Held in state only to stay the same object across renders. It is changed in place, so setting
  // the flag draws nothing anew.
  const [order] = useState({ isForced: false });

  function topicsScope(): string {
    const { session, payload } = readState();
    return buildGroupTopicsScope({
      walletScope: getWalletCoreSessionScope(),
      sessionGeneration: session.generationRef.current,
      userId: payload?.userId ?? '',
      groupId,
      accessRevision: revision,
    });
  }

  const resource = useCommunityResource(
    `group-topic-chat:${groupId}:${topicId}:${revision}`,
    async (signal): Promise<GroupTopic> => {
      access.requireCurrent();
      const { isForced } = order;
      // Used up before the request starts, so that one reload forces one load and later loads may
      // use the cache again.
      order.isForced = false;
      const held = isForced ? undefined : readFreshGroupTopic(topicsScope(), topicId);
      if (held) return held;
      const topic = await getGroupTopic(groupId, topicId, signal);
      // Access may have changed during the wait, so it is checked again before the answer is used.
      access.requireCurrent();
      const isOpen = topic.canRead || topic.joined === false;
      if (!isOpen || topic.status === 'closed' || topic.status === 'deleting') {
        invalidateGroupTopicsPageCache(groupId);
      }
      return topic;
    },
  );
  // Known from the list it shows at once, and it stays while it is read anew.
  const [listed] = useState(() => readRetainedGroupTopic(topicsScope(), topicId) ?? null);
  // Unlike the resource's key, this one leaves out the revision, so it stays the same when only
  // the access changes.
  const kept = useKeptValue(`${groupId}:${topicId}`, resource);
  return {
    topic: resource.error === 'community.unavailable' ? null : (kept ?? listed),
    error: resource.error,
    busy: resource.busy,
    /** Asks the service whatever is held. */
    reload: () => {
      // Has to be set before the refresh, because the loader reads it as it starts.
      order.isForced = true;
      void resource.refresh();
    },
  };
}
