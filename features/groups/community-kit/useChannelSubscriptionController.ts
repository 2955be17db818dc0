/*
 * Sends a change of a channel subscription and passes what the service saved to onChange. Access
 * and currency are asked again after the request, since either can change while it runs.
 */
import type { CommunitySubscription } from '@/im/model/topics/communityRecords';
import { updateCommunitySubscription } from '@/im/requests/topics/communityChannels';
import { type CommunityTaskHolder, useCommunityTask } from '@/im/session/topics/useCommunityTask';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';

interface SubscriptionTarget {
  readonly channelId: string;
  /** Of a topic: its group, and what the user may see there. */
  readonly groupId?: string;
  readonly access?: GroupTopicAccess;
  /** Gets what the service has saved. */
  readonly onChange: (subscription: CommunitySubscription) => void;
}

export interface ChannelSubscriptionController extends Pick<CommunityTaskHolder, 'busy' | 'error'> {
  readonly update: (change: Partial<CommunitySubscription>) => Promise<void>;
}

export function useChannelSubscriptionController(
  target: SubscriptionTarget,
): ChannelSubscriptionController {
  const { channelId, groupId, access, onChange } = target;
  // For channel c1 in group g1 at revision r3 the key is channel-subscription:g1:c1:r3; with
  // neither group nor access it is channel-subscription:community:c1.
  const parts = ['channel-subscription', groupId ?? 'community', channelId, access?.revision];
  const { busy, error, run, isCurrent } = useCommunityTask(parts.filter(Boolean).join(':'));
  // Without access there is nothing to refuse: undefined !== false lets the change through.
  const isAllowed = () => access?.current() !== false;
  return {
    busy,
    error,
    update: async (change) => {
      if (!isAllowed()) return;
      const saved = await run((signal) =>
        updateCommunitySubscription(channelId, change, signal, groupId),
      );
      // A request that gave nothing, a task that is no longer current or access lost meanwhile all
      // end here, before onChange is called.
      if (!saved || !isCurrent() || !isAllowed()) return;
      onChange(saved);
      // Pinned topics stand first in the group's lists.
      if (change.pinned !== undefined) access?.invalidateMetadata();
    },
  };
}
