/*
 * Opens the chat of one topic, which needs both ids from the path.
 */
import { GroupTopicChatScreen } from '@/features/groups/GroupTopicChatScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupTopicRoute() {
  return (
    <GroupTopicChatScreen groupId={useRouteText('groupId')} topicId={useRouteText('topicId')} />
  );
}
