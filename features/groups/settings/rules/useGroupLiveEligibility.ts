/*
 * Asks whether the user can host live rooms for the group, and keeps the answer in a cache for a
 * minute. The hook starts from what the cache holds, then an effect loads an answer if live rooms
 * are enabled and the user may manage activities. The result is undefined until a usable answer is
 * there.
 */
import { useEffect, useEffectEvent } from 'react';
import { captureError } from '@/api/log/captureError';
import { recordIn } from '@/im/requests/answers';
import { getImLiveEligibility } from '@/im/requests/live/rooms';
import { groupLiveEligibilityCache } from '@/im/session/caches/chatAccessCaches';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';

/** So long a page that is opened again asks nothing. */
const FRESH_MS = 60_000;

/** Whether the user can go on air for the group; undefined while nobody has told. */
export function useGroupLiveEligibility(
  groupId: string,
  mayManageActivities: boolean,
  memberCount: unknown,
): boolean | undefined {
  const { scope } = useGroupMembership(groupId);
  const isCurrent = useNativeImOperationScope(`group-live:${groupId}`);
  const isOffered = useNativeImSelector(({ payload }) => payload?.permissions.liveEnabled === true);
  const [eligibility, setEligibility] = useScopedState(
    isCurrent,
    groupLiveEligibilityCache.peek(scope),
  );
  const isWanted = isOffered && mayManageActivities;

  const load = useEffectEvent(async (isLatest: () => boolean) => {
    try {
      const known = groupLiveEligibilityCache.read(scope);
      // A cached answer spares the request, and is not written back, so its minute isn't
      // prolonged.
      const answer = known ?? (await getImLiveEligibility(groupId));
      // The effect may have run again, or the scope changed, while the request was out; a late
      // answer must then touch neither cache nor state.
      if (!isLatest() || !isCurrent()) return;
      const lifetimes = { freshMs: FRESH_MS, retainMs: FRESH_MS };
      if (!known) groupLiveEligibilityCache.write(scope, answer, lifetimes);
      setEligibility(answer);
    } catch (error) {
      // A failure leaves the earlier answer in place.
      if (isCurrent()) captureError(error, { operation: 'native_im_group_live_eligibility' });
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: more members may be enough members
  useEffect(() => {
    if (!isWanted) return;
    let isLatest = true;
    void load(() => isLatest);
    return () => {
      isLatest = false;
    };
  }, [isWanted, isCurrent, memberCount]);

  const canHost = recordIn(eligibility, 'group')?.canHost;
  // The conditions are tested again here, so an answer loaded earlier disappears once the user
  // loses the right.
  return isWanted && typeof canHost === 'boolean' ? canHost : undefined;
}
