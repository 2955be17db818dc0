import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImUserProfileScreenProps {
  userId: string;
}

export function NativeImUserProfileScreen(_props: NativeImUserProfileScreenProps) {
  return <ScreenNotThereYet />;
}
