/*
 * Shows a topic's title, audience and description together with either an offer to join or the
 * reason why it is closed. `canJoin` decides both the notice and whether the button exists.
 * Pressing the button goes through useGroupTopicMembership, whose busy flag drives the button's
 * loading state and whose error is shown on the card.
 */
import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/topicChat';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useGroupTopicMembership } from '@/im/session/topics/useGroupTopicMembership';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { GroupTopicAudience } from '../../chat-kit/GroupTopicAudience';
import { CommunityCard } from '../CommunityCard';
import { CommunityError } from '../CommunityError';
import { CommunityNotice } from '../CommunityNotice';

interface TopicJoinCardProps {
  topic: GroupTopic;
  access: GroupTopicAccess;
}

/** A topic that the user isn't in. */
export function TopicJoinCard({ topic, access }: TopicJoinCardProps) {
  const { groupId, topicId, status, canJoin } = topic;
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const membership = useGroupTopicMembership(groupId, topicId, access);
  // Used only when the topic can't be joined. An active topic gets the general notice; any other
  // status becomes part of the key, so 'archived' gives 'imChannelGovernance.state.archived', and
  // each such status needs a message under that prefix.
  const closedKey =
    status === 'active'
      ? 'community.unavailable'
      : (`imChannelGovernance.state.${status}` as const);
  return (
    <ScrollView contentContainerStyle={{ padding: 16, paddingBottom: bottom + 16 }}>
      <CommunityCard>
        <Text bold>{topic.title}</Text>
        <GroupTopicAudience topic={topic} />
        {topic.description ? <CommunityNotice message={topic.description} /> : null}
        <CommunityNotice message={t(canJoin ? 'groupTopics.joinToRead' : closedKey)} />
        <CommunityError error={membership.error} />
        {canJoin ? (
          <AppButton
            text={t('groupTopics.joinChannel')}
            loading={membership.busy}
            onPress={() => void membership.update(topic, true)}
          />
        ) : null}
      </CommunityCard>
    </ScrollView>
  );
}
