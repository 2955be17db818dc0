/*
 * Decides whether the form for a new topic may be shown in a channel. The channel is loaded first,
 * and its canPost chooses between the form and a notice that it is read-only. Whoever is refused
 * is still given what they had written earlier, through the draft kept under this channel's scope.
 */
import '@/ui/i18n/messages/communityThreads';
import '@/ui/i18n/messages/communityForms';
import '@/ui/i18n/messages/communityErrors';
import { isThreadDraft } from '@/im/model/topics/communityDrafts';
import { getCommunityChannel } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityShell } from '../groups/CommunityShell';
import { LeftoverDraft } from './forms/LeftoverDraft';
import { ThreadCreateForm } from './threads/ThreadCreateForm';

interface CommunityThreadCreateScreenProps {
  channelId: string;
}

export function CommunityThreadCreateScreen({ channelId }: CommunityThreadCreateScreenProps) {
  // Another channel means another mount, so text typed for one channel can't turn up in the form
  // of the next.
  return (
    <CommunityIdentity>
      <ThreadCreateGate key={channelId} channelId={channelId} />
    </CommunityIdentity>
  );
}

/** Shows the form to those who may post. It stays while the page is covered: nothing typed gets lost. */
function ThreadCreateGate({ channelId }: CommunityThreadCreateScreenProps) {
  const t = useT();
  const resource = useCommunityResource(`${channelId}:create-thread`, (signal) =>
    getCommunityChannel(channelId, signal),
  );
  // The page goes by this kept channel and not by the resource's present value; otherwise the form
  // would be unmounted, with its text, whenever that value is gone for a while.
  const channel = useKeptValue(channelId, resource);
  // Compared with false on purpose: while no channel has been loaded canPost is undefined, which
  // is no refusal yet. A plain negation would show the read-only notice during loading.
  const isReadOnly = channel?.canPost === false;
  // A refusal can come in two ways: the channel is readable but closed for posting, or the request
  // itself is answered as unavailable. In the second case there may be no channel at all, so
  // canPost alone wouldn't bring the leftover draft up.
  const isRefused = isReadOnly || resource.error === 'community.unavailable';
  return (
    <CommunityShell title={t('community.createTopic')}>
      <CommunityError error={resource.error} retry={resource.refresh} />
      {resource.busy && !channel ? <CommunityLoading /> : null}
      {channel?.canPost ? <ThreadCreateForm channelId={channelId} /> : null}
      {isReadOnly ? <CommunityNotice message={t('community.readOnly')} /> : null}
      {isRefused ? <LeftoverDraft scope={`thread:${channelId}`} isDraft={isThreadDraft} /> : null}
    </CommunityShell>
  );
}
