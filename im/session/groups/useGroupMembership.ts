import { useNativeImSelector } from '../useNativeIm';
import { groupMembershipScope } from './groupChanges';
import { groupRevisionKey } from './groupRevisions';

/** Names the user's membership of the group: `scope` in caches, `owner` for what a screen holds. */
export function useGroupMembership(groupId: string) {
  const userId = useNativeImSelector(({ payload }) => payload?.userId ?? '');
  const scope = useNativeImSelector(({ session }) =>
    groupMembershipScope(session.generationRef.current, userId, groupId),
  );
  return { userId, scope, owner: groupRevisionKey(scope) };
}
