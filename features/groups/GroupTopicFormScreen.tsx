import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface GroupTopicFormScreenProps {
  groupId: string;
  /** Without it, a new topic. */
  topicId?: string;
}

export function GroupTopicFormScreen(_props: GroupTopicFormScreenProps) {
  return <ScreenNotThereYet />;
}
