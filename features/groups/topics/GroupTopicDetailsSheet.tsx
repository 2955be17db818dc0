/*
 * Shows a topic's audience, description, members and subscription settings in a bottom sheet, with
 * editing and leaving where the topic's flags allow them. The subscription is read as a resource
 * bound to the current access, and the controller writes its changes back into that same resource.
 * A failed read hides the fields and offers a retry, while the rest of the sheet stays usable. The
 * list of members takes the place of this sheet instead of lying over it.
 */
import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/messagingChat';
import { router } from 'expo-router';
import { useState } from 'react';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { getCommunitySubscription } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import {
  type GroupTopicAccess,
  useGroupTopicAccess,
} from '@/im/session/topics/useGroupTopicAccess';
import { useGroupTopicMembership } from '@/im/session/topics/useGroupTopicMembership';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Box } from '@/ui/toolkit/Box';
import { GroupTopicAudience } from '../../chat-kit/GroupTopicAudience';
import { CommunityError } from '../CommunityError';
import { CommunityLoading } from '../CommunityLoading';
import { CommunityNotice } from '../CommunityNotice';
import { ChannelSubscriptionFields } from '../community-kit/ChannelSubscriptionFields';
import { useChannelSubscriptionController } from '../community-kit/useChannelSubscriptionController';
import { GroupTopicMembersSheet } from '../GroupTopicMembersSheet';

interface GroupTopicDetailsSheetProps {
  topic: GroupTopic;
  onClose: () => void;
}

/** Open for as long as it is drawn. */
export function GroupTopicDetailsSheet({ topic, onClose }: GroupTopicDetailsSheetProps) {
  const { groupId, topicId, title, description, memberCount } = topic;
  const t = useT();
  const [showsMembers, setShowsMembers] = useState(false);
  const access = useGroupTopicAccess(groupId);
  const membership = useGroupTopicMembership(groupId, topicId, access);
  const subscription = useTopicSubscription(topicId, access);
  // The resource's own setter is handed over as onChange, so a change reported here is what the
  // fields below are drawn from, without another read.
  const controller = useChannelSubscriptionController({
    channelId: topicId,
    groupId,
    access,
    onChange: subscription.setValue,
  });
  // Stands after all the hooks, since React needs them to run in the same order on each render.
  // Closing the members leads back to the details, while opening a profile closes the whole sheet.
  if (showsMembers) {
    return (
      <GroupTopicMembersSheet
        topic={topic}
        title={title}
        onClose={() => setShowsMembers(false)}
        onOpenProfile={onClose}
      />
    );
  }

  const members = t('groupTopicMembers.expand');
  // Only an unknown count is left out; zero is still shown. With undefined the button bears just
  // the label, with 12 it bears the label, a dot and the text for 12 members.
  const count =
    memberCount === undefined ? [] : [t('groupTopicProfile.members', { count: memberCount })];
  return (
    <BottomSheet isOpen onClose={onClose}>
      <SheetHeader title={title} onClose={onClose} />
      <Box className="gap-[12px] p-[16px]">
        <GroupTopicAudience topic={topic} />
        {description ? <CommunityNotice message={description} /> : null}
        <AppButton
          variant="outline"
          text={[members, ...count].join(' · ')}
          onPress={() => setShowsMembers(true)}
        />
        <CommunityError error={subscription.error} retry={() => void subscription.refresh()} />
        {subscription.busy && !subscription.value ? <CommunityLoading /> : null}
        {subscription.value && !subscription.error ? (
          <ChannelSubscriptionFields
            subscription={subscription.value}
            controller={controller}
            allowPin
          />
        ) : null}
        {topic.canOperate ? (
          <AppButton
            variant="outline"
            text={t('groupTopics.edit')}
            onPress={() => {
              // The sheet is closed first, so that it is not still open when the user comes back
              // from the settings.
              onClose();
              router.push({
                pathname: '/im/groups/[groupId]/topics/[topicId]/settings',
                params: { groupId, topicId },
              });
            }}
          />
        ) : null}
        {topic.joined ? (
          <>
            <CommunityError error={membership.error} />
            <AppButton
              variant="outline"
              intent="danger"
              text={t('groupTopics.leaveChannel')}
              loading={membership.busy}
              onPress={() => void membership.update(topic, false, onClose)}
            />
          </>
        ) : null}
      </Box>
    </BottomSheet>
  );
}

/**
 * The revision is part of the key, so a subscription read under earlier rights is not taken for
 * the one that belongs to the present rights.
 */
function useTopicSubscription(topicId: string, access: GroupTopicAccess) {
  const { groupId, revision } = access;
  return useCommunityResource(
    `group-topic-subscription:${groupId}:${topicId}:${revision}`,
    async (signal) => {
      access.requireCurrent();
      const subscription = await getCommunitySubscription(topicId, groupId, signal);
      // Checked a second time because access may change while the request is under way; the answer
      // is returned only once this has passed.
      access.requireCurrent();
      return subscription;
    },
  );
}
