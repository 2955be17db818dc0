/*
 * Opens the chat of a channel, which lives in one of two places. A community's legacy default
 * channel talks in the community's group, so the page offers a button to that group; other
 * channels get a message panel here. The first load decides which it is and gives the community
 * id, with which the authority hook then supplies the access and the rights for the panel.
 */
import '@/ui/i18n/messages/communityChannels';
import { router } from 'expo-router';
import { View } from 'react-native';
import { getCommunity } from '@/im/requests/topics/communities';
import { getCommunityChannel } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityMessagePanel } from '../groups/CommunityMessagePanel';
import { CommunityShell } from '../groups/CommunityShell';
import { useCommunityChannelAuthority } from './channels/useCommunityChannelAuthority';

interface CommunityChannelChatScreenProps {
  channelId: string;
}

export function CommunityChannelChatScreen({ channelId }: CommunityChannelChatScreenProps) {
  return (
    <CommunityIdentity>
      <ChannelChat key={channelId} channelId={channelId} />
    </CommunityIdentity>
  );
}

/**
 * Two sources can fail apart from each other, so each has its own error line and its own retry.
 */
function ChannelChat({ channelId }: CommunityChannelChatScreenProps) {
  const t = useT();
  const resource = useCommunityResource(`${channelId}:chat`, async (signal) => {
    const channel = await getCommunityChannel(channelId, signal);
    const { legacyDefault, communityId } = channel;
    // Just the legacy default channel needs the second request. For the others `groupId` stays
    // undefined, which selects the panel below. Both requests share one signal and one result: if
    // the community fails to load, the channel is not shown either.
    const community = legacyDefault ? await getCommunity(communityId, signal) : null;
    return { channel, groupId: community?.groupId };
  });
  const held = useKeptValue(channelId, resource);
  // The community id is '' until the channel has loaded, so the hook has to cope with an empty one
  // on the first render.
  const authority = useCommunityChannelAuthority(channelId, held?.channel.communityId ?? '');
  // The rights come from this channel and not from the held one, so the panel waits for the
  // authority too. Posting needs both `canPost` and the status 'active'; managing needs an
  // explicit `manageContent`.
  const { channel } = authority;
  // With a group id the button replaces this page in the history, so going back from the group
  // does not land here again.
  const groupId = held?.groupId;
  return (
    <CommunityShell title={held?.channel.title || t('community.channel')} scroll={false}>
      <View className="gap-[8px] px-[16px]">
        <CommunityError error={resource.error} retry={resource.refresh} />
        {resource.busy && !held ? <CommunityLoading /> : null}
        {groupId ? (
          <AppButton
            text={t('community.openConversation')}
            onPress={() =>
              router.replace({ pathname: '/im/groups/[groupId]', params: { groupId } })
            }
          />
        ) : null}
        <CommunityError error={authority.error} retry={authority.refresh} />
      </View>
      {held && !groupId && channel ? (
        <CommunityMessagePanel
          conversationType="CHANNEL"
          targetId={channelId}
          access={authority.access}
          canManageContent={channel.permissions?.manageContent === true}
          canPost={channel.canPost && channel.status === 'active'}
        />
      ) : null}
    </CommunityShell>
  );
}
