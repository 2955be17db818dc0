/*
 * Shows one community together with its channels, and leads on to the group settings, to the page
 * for a new channel and to the channels themselves. The community is loaded as a single resource
 * and the channels as a list read by cursor, side by side. Whatever belongs to the channels, their
 * error and footer included, is drawn once the community is there. A channel list that failed
 * earlier has therefore failed unseen, which is why retrying the community looks after it too.
 */
import '@/ui/i18n/messages/communityHome';
import '@/ui/i18n/messages/communityChannels';
import '@/ui/i18n/messages/recommendedCommunities';
import { router } from 'expo-router';
import type { Community, CommunityChannel } from '@/im/model/topics/communityRecords';
import { getCommunity } from '@/im/requests/topics/communities';
import { listCommunityChannels } from '@/im/requests/topics/communityChannels';
import { useCommunityList } from '@/im/session/topics/useCommunityList';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityListFooter } from '../groups/CommunityListFooter';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityRow } from '../groups/CommunityRow';
import { CommunityShell } from '../groups/CommunityShell';

interface CommunityDirectoryScreenProps {
  communityId: string;
}

/** One community with its channels. */
export function CommunityDirectoryScreen({ communityId }: CommunityDirectoryScreenProps) {
  // The key remounts the directory when communityId changes, so the hooks inside start afresh and
  // nothing of the previous community stays on the page.
  return (
    <CommunityIdentity>
      <CommunityDirectory key={communityId} communityId={communityId} />
    </CommunityIdentity>
  );
}

function CommunityDirectory({ communityId }: CommunityDirectoryScreenProps) {
  const t = useT();
  const { value, busy, error, refresh } = useCommunityResource(communityId, (signal) =>
    getCommunity(communityId, signal),
  );
  // The suffix keeps this key apart from that of the resource above: for a community 'c1' they are
  // 'c1:channels' and 'c1'. The last function tells the list what makes an item unique, and the
  // rows below use the same channelId as their React key.
  const channels = useCommunityList(
    `${communityId}:channels`,
    (signal, cursor) => listCommunityChannels(communityId, signal, cursor),
    ({ channelId }) => channelId,
  );
  // Belongs to the community's error box. The channels have a box of their own with their own
  // retry, but it isn't drawn before the community has arrived.
  const retry = () => {
    void refresh();
    // Its failure would show only now.
    if (channels.error) void channels.refresh();
  };
  // The loading sign needs busy and no value, so a refresh leaves a community that is already
  // shown in place. The notice about missing channels waits for loaded, or an unfinished first
  // read would look like an empty community.
  return (
    <CommunityShell title={value?.title || t('community.title')}>
      {busy && !value ? <CommunityLoading /> : null}
      <CommunityError error={error} retry={retry} />
      {value ? (
        <>
          <CommunityHead community={value} />
          <CommunityError error={channels.error} retry={channels.refresh} />
          {channels.items.map((channel) => (
            <ChannelRow key={channel.channelId} channel={channel} />
          ))}
          {channels.loaded && channels.items.length === 0 ? (
            <CommunityNotice message={t('community.noChannels')} />
          ) : null}
          <CommunityListFooter {...channels} />
        </>
      ) : null}
    </CommunityShell>
  );
}

/**
 * The settings are those of the underlying group, so that route takes groupId, while a new channel
 * is created under communityId. canManage hides just the second button.
 */
function CommunityHead({ community }: { community: Community }) {
  const t = useT();
  const { communityId, groupId, description, canManage } = community;
  return (
    <>
      {description ? <CommunityNotice message={description} /> : null}
      <AppButton
        variant="outline"
        text={t('community.membersSettings')}
        onPress={() =>
          router.push({ pathname: '/im/groups/[groupId]/settings', params: { groupId } })
        }
      />
      {canManage ? (
        <AppButton
          text={t('community.createChannel')}
          onPress={() =>
            router.push({ pathname: '/im/communities/channels/new', params: { communityId } })
          }
        />
      ) : null}
    </>
  );
}

function ChannelRow({ channel }: { channel: CommunityChannel }) {
  const t = useT();
  const { channelId, title, kind, description, subscription } = channel;
  // Parts that don't apply stay in here as false or empty text and are filtered out before
  // joining, so no stray dots appear. A followed channel with a description gives three parts and
  // two dots; one that is neither followed nor described gives its kind alone.
  const details = [
    t(`community.kind.${kind}`),
    subscription.following && t('community.following'),
    description,
  ];
  return (
    <CommunityRow
      title={title}
      description={details.filter(Boolean).join(' · ')}
      onPress={() =>
        router.push({ pathname: '/im/communities/channels/[channelId]', params: { channelId } })
      }
    />
  );
}
