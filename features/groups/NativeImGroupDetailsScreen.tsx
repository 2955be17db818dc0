import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImGroupDetailsScreenProps {
  groupId: string;
}

export function NativeImGroupDetailsScreen(_props: NativeImGroupDetailsScreenProps) {
  return <ScreenNotThereYet />;
}
