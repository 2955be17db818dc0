import { Redirect } from 'expo-router';

interface GroupTopicChatScreenProps {
  groupId: string;
  topicId: string;
}

/** A topic is shown within its group's chat. */
export function GroupTopicChatScreen({ groupId, topicId }: GroupTopicChatScreenProps) {
  return <Redirect href={{ pathname: '/im/groups/[groupId]', params: { groupId, topicId } }} />;
}
