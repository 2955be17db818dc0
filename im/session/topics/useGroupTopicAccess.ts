import { useMemo, useSyncExternalStore } from 'react';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { invalidateGroupData } from '../groups/groupChanges';
import { getGroupMembershipRevision, subscribeGroupMembership } from '../groups/groupRevisions';
import { useGroupMembership } from '../groups/useGroupMembership';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import {
  groupTopicAccessRevision,
  subscribeGroupTitleCatalog,
  subscribeGroupTopicAccess,
} from './topicAccess';

/** What the user may see in a group's topics, as it was when this was made. It stays the same until that changes. */
export interface GroupTopicAccess {
  readonly groupId: string;
  /** Changes with whatever decides about topics: work is keyed by it. */
  readonly revision: string;
  /** Tells of whatever may change the revision. */
  readonly subscribe: (listener: () => void) => () => void;
  readonly current: () => boolean;
  /** Comes before each request, and again after its answer. */
  readonly requireCurrent: () => void;
  /** The group's topics look different now, and nobody's rights have changed. False when this is out of date. */
  readonly invalidateMetadata: () => boolean;
}

export function useGroupTopicAccess(groupId: string): GroupTopicAccess {
  const { scope } = useGroupMembership(groupId);
  const isCurrent = useNativeImOperationScope(`group-topic-access:${groupId}`);
  const source = useMemo(() => createSource(groupId, scope), [groupId, scope]);
  const revision = useSyncExternalStore(source.subscribe, source.getRevision);
  return useMemo(() => createAccess(source, revision, isCurrent), [source, revision, isCurrent]);
}

type Source = ReturnType<typeof createSource>;

function createSource(groupId: string, scope: string) {
  return {
    groupId,
    scope,
    getRevision: () =>
      groupTopicAccessRevision(
        getImRequestIdentitySnapshot(),
        groupId,
        getGroupMembershipRevision(scope),
      ),
    subscribe: (listener: () => void) => {
      const ends = [
        subscribeGroupTopicAccess(groupId, listener),
        subscribeGroupTitleCatalog(listener),
        subscribeGroupMembership(scope, listener),
        subscribeImRequestIdentity(listener),
      ];
      return () => {
        for (const end of ends) end();
      };
    },
  };
}

function createAccess(
  { groupId, scope, subscribe, getRevision }: Source,
  revision: string,
  isCurrent: () => boolean,
): GroupTopicAccess {
  // The revision tells identities apart, too.
  const current = () =>
    isCurrent() && Boolean(getImRequestIdentitySnapshot().uid) && getRevision() === revision;
  return {
    groupId,
    revision,
    subscribe,
    current,
    requireCurrent: () => {
      if (!current()) throw new Error('IM_GROUP_TOPIC_ACCESS_STALE');
    },
    invalidateMetadata: () => {
      if (!current()) return false;
      invalidateGroupData(scope, ['channels']);
      return true;
    },
  };
}
