import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface GroupClosureScreenProps {
  groupId: string;
}

export function GroupClosureScreen(_props: GroupClosureScreenProps) {
  return <ScreenNotThereYet />;
}
