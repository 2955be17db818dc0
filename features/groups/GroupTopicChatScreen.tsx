import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface GroupTopicChatScreenProps {
  groupId: string;
  topicId: string;
}

export function GroupTopicChatScreen(_props: GroupTopicChatScreenProps) {
  return <ScreenNotThereYet />;
}
