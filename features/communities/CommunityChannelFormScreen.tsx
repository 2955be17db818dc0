/*
 * Shows the form for a new channel at once, and the one for an existing channel after two sources
 * agree that the user may manage it. The channel's own record comes first and gives the community
 * id; the authority hook then gives the channel, access and revision that the form works with.
 * Until both are there, or if one says no, a gate takes the form's place.
 */
import '@/ui/i18n/messages/communityChannels';
import '@/ui/i18n/messages/communityChannelForm';
import '@/ui/i18n/messages/communityForms';
import '@/ui/i18n/messages/communityErrors';
import '@/ui/i18n/messages/topicForm';
import { getCommunityChannel } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useT } from '@/ui/i18n/t';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityShell } from '../groups/CommunityShell';
import { ChannelForm } from './channels/ChannelForm';
import { useCommunityChannelAuthority } from './channels/useCommunityChannelAuthority';
import { FormGateState } from './forms/FormGateState';

interface CommunityChannelFormScreenProps {
  /** Where a new channel belongs. */
  communityId?: string;
  /** The channel to be changed. */
  channelId?: string;
}

export function CommunityChannelFormScreen(props: CommunityChannelFormScreenProps) {
  // A channel id wins over a community id. Creating asks for no rights here, and the key starts an
  // empty form for another community.
  const { channelId, communityId = '' } = props;
  const t = useT();
  return (
    <CommunityIdentity>
      {channelId ? (
        <ExistingChannel key={channelId} channelId={channelId} />
      ) : (
        <CommunityShell title={t('community.createChannel')}>
          <ChannelForm key={communityId} communityId={communityId} channel={null} />
        </CommunityShell>
      )}
    </CommunityIdentity>
  );
}

/** Shows the form to those who may manage the channel, and keeps it while the page is covered. */
function ExistingChannel({ channelId }: { channelId: string }) {
  const t = useT();
  const resource = useCommunityResource(channelId, (signal) =>
    getCommunityChannel(channelId, signal),
  );
  const direct = useKeptValue(channelId, resource);
  // Depends on the record above: as long as that is missing, the community id is ''.
  const authority = useCommunityChannelAuthority(channelId, direct?.communityId ?? '');
  const { channel, access, revision } = authority;
  // The gate shows one error for two sources, so its retry has to ask both of them again.
  const refresh = () => {
    void resource.refresh();
    authority.refresh();
  };
  // Compared with `false`, since undefined means not loaded yet: that must show as waiting and not
  // as a refusal. One clear no is enough, even while the other source is still loading.
  const isRefused = direct?.canManage === false || channel?.canManage === false;
  return (
    <CommunityShell title={t('community.channelSettings')}>
      {direct?.canManage && channel?.canManage ? (
        <ChannelForm
          // Other rights or another version begin anew.
          key={revision}
          communityId={channel.communityId}
          channel={channel}
          groupId={access.groupId}
          onChange={authority.refresh}
        />
      ) : (
        <FormGateState
          error={resource.error ?? authority.error}
          refresh={refresh}
          refusal={isRefused ? t('community.unavailable') : null}
        />
      )}
    </CommunityShell>
  );
}
