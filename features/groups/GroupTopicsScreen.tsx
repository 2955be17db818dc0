import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface GroupTopicsScreenProps {
  groupId: string;
}

export function GroupTopicsScreen(_props: GroupTopicsScreenProps) {
  return <ScreenNotThereYet />;
}
