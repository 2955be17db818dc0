import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import { getCommunity } from '@/im/requests/topics/communities';
import { getCommunityChannel } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import {
  type GroupTopicAccess,
  useGroupTopicAccess,
} from '@/im/session/topics/useGroupTopicAccess';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export interface CommunityChannelAuthority {
  /** With the user's rights in it; null while nobody can tell them. It stays while it is read anew. */
  readonly channel: CommunityChannel | null;
  /** Another one after each read that may have brought other rights. */
  readonly revision: string;
  /** Of the community's group. */
  readonly access: GroupTopicAccess;
  readonly error: MessageKey | null;
  readonly busy: boolean;
  readonly refresh: () => void;
}

/** What the user may do in a channel, which hangs on what they may see in the community's group. */
export function useCommunityChannelAuthority(
  channelId: string,
  communityId: string,
): CommunityChannelAuthority {
  const parent = useCommunityResource(
    `community-channel-parent:${communityId}`,
    (signal) => getCommunity(communityId, signal),
    communityId !== '',
  );
  const groupId = useKeptValue(communityId, parent)?.groupId ?? '';
  const access = useGroupTopicAccess(groupId);
  const { revision, requireCurrent } = access;
  const record = useCommunityResource(
    ['community-channel-authority', channelId, groupId, revision].join(':'),
    async (signal) => {
      requireCurrent();
      const channel = await getCommunityChannel(channelId, signal);
      requireCurrent();
      if (channel.communityId !== communityId) throw new Error('IM_GROUP_TOPIC_SCOPE_INVALID');
      return { channel, revision };
    },
    groupId !== '',
  );
  const held = useKeptValue(`${channelId}:${groupId}`, record);
  return {
    channel: held?.channel ?? null,
    revision: held ? `${held.channel.revision}:${held.revision}` : '',
    access,
    error: parent.error ?? record.error,
    busy: parent.busy || record.busy,
    refresh: () => {
      void parent.refresh();
      void record.refresh();
    },
  };
}
