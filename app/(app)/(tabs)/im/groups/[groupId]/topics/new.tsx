/*
 * Opens the topic form without a topicId, unlike the topic's settings route.
 */
import { GroupTopicFormScreen } from '@/features/groups/GroupTopicFormScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function NewGroupTopicRoute() {
  return <GroupTopicFormScreen groupId={useRouteText('groupId')} />;
}
