/*
 * Shows a channel's description, state and subscription, followed by the content that fits its
 * kind. `ChannelPage` loads the record and keeps it; `ChannelContent` picks the parts by kind,
 * status and rights. A changed subscription travels back up through `onSubscription` and is
 * written into the loaded record. Text, announcement and media channels get a button that leads to
 * the chat, while forum, article and voice channels show their content on this page.
 */
import '@/ui/i18n/messages/communityChannels';
import '@/ui/i18n/messages/topicChat';
import { router } from 'expo-router';
import type { CommunityChannel, CommunitySubscription } from '@/im/model/topics/communityRecords';
import { getCommunity } from '@/im/requests/topics/communities';
import { getCommunityChannel } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { ChannelSubscriptionControls } from '../groups/ChannelSubscriptionControls';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityShell } from '../groups/CommunityShell';
import { CommunityArticleList } from './articles/CommunityArticleList';
import { channelStateKey } from './channels/channelStateKey';
import { CommunityLiveChannel } from './events/CommunityLiveChannel';
import { CommunityThreadList } from './threads/CommunityThreadList';

interface CommunityChannelScreenProps {
  channelId: string;
}

/** A channel with what its kind holds. */
export function CommunityChannelScreen({ channelId }: CommunityChannelScreenProps) {
  // The key gives each channel a page of its own, so a kept record cannot turn up under another
  // channel's id.
  return (
    <CommunityIdentity>
      <ChannelPage key={channelId} channelId={channelId} />
    </CommunityIdentity>
  );
}

function ChannelPage({ channelId }: CommunityChannelScreenProps) {
  const t = useT();
  const resource = useCommunityResource(channelId, (signal) =>
    getCommunityChannel(channelId, signal),
  );
  // `setValue` puts a changed subscription into the loaded record without another request. The
  // rest of the record is copied, and if none is held, nothing is made up in its place.
  const { error, busy, refresh, setValue } = resource;
  // An event that is being written must not go with a covered page.
  const channel = useKeptValue(channelId, resource);
  return (
    <CommunityShell title={channel?.title || t('community.channel')}>
      <CommunityError error={error} retry={refresh} />
      {busy && !channel ? <CommunityLoading /> : null}
      {channel ? (
        <ChannelContent
          channel={channel}
          onSubscription={(subscription) => setValue((held) => held && { ...held, subscription })}
        />
      ) : null}
    </CommunityShell>
  );
}

interface ChannelContentProps {
  channel: CommunityChannel;
  /**
   * Called with the new subscription after a change; the page above owns the record, so the
   * content keeps no copy.
   */
  onSubscription: (subscription: CommunitySubscription) => void;
}

function ChannelContent({ channel, onSubscription }: ChannelContentProps) {
  const t = useT();
  // `permissions` may be missing, which counts as no right to manage content. This is a separate
  // right from `canManage`, which opens the settings: someone may have one without the other. For
  // a voice channel the status must be 'active' as well, so an inactive channel cannot be managed
  // even by those who hold the right.
  const { channelId, description, kind, status, subscription, canManage, permissions } = channel;
  // The route's text must be exactly '1'; a missing value or 'true' does not ask for recovery. It
  // matters to voice channels alone.
  const isRecovering = useRouteText('recoverEvent') === '1';
  return (
    <>
      <CommunityNotice message={description || t(`community.kind.${kind}`)} />
      {status === 'active' ? null : <CommunityNotice message={t(channelStateKey(status))} />}
      <ChannelSubscriptionControls
        channelId={channelId}
        subscription={subscription}
        onChange={onSubscription}
      />
      {canManage ? (
        <AppButton
          variant="ghost"
          text={t('community.channelSettings')}
          onPress={() =>
            router.push({
              pathname: '/im/communities/channels/[channelId]/settings',
              params: { channelId },
            })
          }
        />
      ) : null}
      {kind === 'text' || kind === 'announcement' || kind === 'media' ? (
        <ConversationButton channel={channel} />
      ) : null}
      {kind === 'forum' ? <CommunityThreadList channel={channel} /> : null}
      {kind === 'articles' ? <CommunityArticleList channel={channel} /> : null}
      {kind === 'voice' ? (
        <CommunityLiveChannel
          channelId={channelId}
          recoverEvent={isRecovering}
          canManage={permissions?.manageContent === true && status === 'active'}
        />
      ) : null}
    </>
  );
}

/** The group's own channel is its chat; any other one has a chat of its own. */
function ConversationButton({ channel }: { channel: CommunityChannel }) {
  const t = useT();
  const { channelId, communityId, legacyDefault } = channel;
  // Used for the legacy default channel, whose group must be looked up first. The button shows
  // `busy` while that runs.
  const { busy, run } = useCommunityTask(`${channelId}:subscription`);
  const open = async () => {
    // Other channels need no request: their own id is enough for the chat page.
    if (!legacyDefault) {
      const params = { channelId };
      router.push({ pathname: '/im/communities/channels/[channelId]/chat', params });
      return;
    }
    // The channel record has the community's id but the route needs the group's, hence the lookup
    // on press.
    const community = await run((signal) => getCommunity(communityId, signal));
    // Without a community there is no group id to go to, so the user stays on this page.
    if (!community) return;
    const { groupId } = community;
    router.push({ pathname: '/im/groups/[groupId]', params: { groupId } });
  };
  return (
    <AppButton text={t('community.openConversation')} loading={busy} onPress={() => void open()} />
  );
}
