import '@/ui/i18n/messages/groupMembers';
import '@/ui/i18n/messages/memberProfile';
import '@/ui/i18n/messages/messageRules';
import { GENERAL_TOPIC } from '@/im/model/groups/groupTopics';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { GroupMemberHeader } from './members/GroupMemberHeader';
import { TopicMemberHeader } from './members/TopicMemberHeader';

interface NativeImGroupProfileHeaderProps {
  userId: string;
}

/** The head of a profile page. Opened from a group or topic, it lets its managers act on the member. */
export function NativeImGroupProfileHeader({ userId }: NativeImGroupProfileHeaderProps) {
  const groupId = useRouteText('groupId');
  const topicId = useRouteText('topicId');
  const key = [groupId, topicId, userId].join(':');
  return topicId && topicId !== GENERAL_TOPIC ? (
    <TopicMemberHeader key={key} groupId={groupId} topicId={topicId} userId={userId} />
  ) : (
    <GroupMemberHeader key={key} groupId={groupId} userId={userId} />
  );
}
