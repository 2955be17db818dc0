/*
 * Passes both ids to the topic form; the route for new topics omits topicId.
 */
import { GroupTopicFormScreen } from '@/features/groups/GroupTopicFormScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupTopicSettingsRoute() {
  return (
    <GroupTopicFormScreen groupId={useRouteText('groupId')} topicId={useRouteText('topicId')} />
  );
}
