import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImGroupJoinScreenProps {
  groupId: string;
}

export function NativeImGroupJoinScreen(_props: NativeImGroupJoinScreenProps) {
  return <ScreenNotThereYet />;
}
